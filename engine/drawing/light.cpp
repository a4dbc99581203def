/*
 * Keeps the enabled lights in the order they were enabled; the front one speaks for the sun, and
 * constants stand in while there is none.
 */
#include "engine/drawing/light.h"

#include "engine/objects/transform.h"

namespace engine {

namespace {

std::vector<Light*> active;

}

const LightLook& Light::Current() {
    static const LightLook lateAfternoon;
    return active.empty() ? lateAfternoon : *active.front();
}

Vec3 Light::Direction() {
    return active.empty() ? Normalized(afternoon) : active.front()->transform.Forward();
}

void Light::OnEnabled() { active.push_back(this); }

void Light::OnDisabled() { std::erase(active, this); }

}
