#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// The sun: shines along its object's z axis and throws the shadows. The first active one counts.
class Light : public Component {
public:
    Color color{1.0f, 0.87f, 0.68f, 1};
    float intensity = 1;
    float shadow = 1;  // 0: throws none

    static void Describe(Fields<Light>& fields) {
        fields("color", &Light::color);
        fields("intensity", &Light::intensity).Range(0, 10);
        fields("shadow", &Light::shadow).Range(0, 1);
    }

    static Light* Main();

    void OnEnabled() override;
    void OnDisabled() override;
};

}
