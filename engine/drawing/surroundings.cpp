/*
 * Lists the enabled components in the order of their enabling; the front one alone answers
 * Current, and the next moves up once it is disabled.
 */
#include "engine/drawing/surroundings.h"

#include "engine/objects/transform.h"

namespace engine {

namespace {

std::vector<Surroundings*> active;

}

void Surroundings::Describe(Fields<Surroundings>& fields) {
    fields("edge", &Surroundings::edge);
    fields("haze", &Surroundings::haze).Range(0, 1);
}

Vec3 Surroundings::Current() {
    if (active.empty()) return Vec3(0);
    const Surroundings& own = *active.front();
    // The signs are dropped: after a quarter turn an edge of (3, 5) comes out as 5 across and 3
    // along.
    const Vec3 turned = glm::abs(own.transform.Rotation() * Vec3(own.edge.x, 0, own.edge.y));
    return {turned.x, turned.z, own.haze};
}

void Surroundings::OnEnabled() { active.push_back(this); }

void Surroundings::OnDisabled() { std::erase(active, this); }

}
