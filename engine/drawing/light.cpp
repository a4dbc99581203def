#include "engine/drawing/light.h"

namespace engine {

namespace {
std::vector<Light*> active;
}

Light* Light::Main() { return active.empty() ? nullptr : active.front(); }

void Light::OnEnabled() { active.push_back(this); }

void Light::OnDisabled() { std::erase(active, this); }

}
