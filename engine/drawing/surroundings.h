#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// On the ground of a place: what lies beyond its edge is only to be looked at, so it is as pale as if it were far away, and
// one sees at a glance where play ends.
class Surroundings : public Component {
public:
    static constexpr float softness = 2;  // from one to the other, in units

    Vec2 edge{0};    // half the sides of the rectangle inside; it may be turned by quarters
    float haze = 0;  // how much of their colour they lose

    static void Describe(Fields<Surroundings>& fields);

    // The edge across and along the world, and the haze, of the first active one.
    static Vec3 Current();

    void OnEnabled() override;
    void OnDisabled() override;
};

}
