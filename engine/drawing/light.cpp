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
    return active.empty() ? Normalized(Vec3(0.66f, -0.68f, 0.44f)) : active.front()->transform.Forward();
}

void Light::OnEnabled() { active.push_back(this); }

void Light::OnDisabled() { std::erase(active, this); }

}
