#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// The air of a place: what lights the sides that the sun doesn't reach, what lies behind everything, and how the
// finished picture is developed. The start values are a late afternoon.
struct AtmosphereLook {
    Color skyLight{0.57f, 0.65f, 0.95f, 1};     // from above
    Color groundLight{0.62f, 0.50f, 0.44f, 1};  // thrown back from below
    Color skyTop{0.36f, 0.62f, 0.93f, 1};
    Color horizon{1.0f, 0.93f, 0.84f, 1};  // also the fog
    float fogStart = 250;                  // distance from the camera; it follows the player at about 176
    float fogEnd = 700;
    float fogMost = 0.7f;  // how much of the colour is left to the fog at its end
    float exposure = 1;
    float saturation = 1.14f;
    float groundGrain = 1;  // how much blades, grit and patches show on the ground
    float lamps = 0;        // how brightly windows and lamps shine: 1 after dark
};

class Atmosphere : public Component, public AtmosphereLook {
public:
    static void Describe(Fields<Atmosphere>& fields);

    // Of the first active one; without any, the start values.
    static const AtmosphereLook& Current();

    void OnEnabled() override;
    void OnDisabled() override;
};

}
