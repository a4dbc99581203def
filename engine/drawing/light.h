#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

struct LightLook {
    Color color{1.0f, 0.85f, 0.65f, 1};
    float intensity = 1.4f;
    float shadow = 1;  // 0: throws none
};

// The sun: shines along its object's z axis and throws the shadows. The first active one counts.
// The start values suit angles of about "41 56 0": low, from the left.
class Light : public Component, public LightLook {
public:
    static void Describe(Fields<Light>& fields) {
        fields("color", &Light::color);
        fields("intensity", &Light::intensity).Range(0, 10);
        fields("shadow", &Light::shadow).Range(0, 1);
    }

    static constexpr Vec3 afternoon{0.66f, -0.68f, 0.44f};  // where it shines to then; not of length 1

    // Without a light, a late afternoon.
    static const LightLook& Current();
    static Vec3 Direction();

    void OnEnabled() override;
    void OnDisabled() override;
};

}
