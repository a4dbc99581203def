#pragma once

#include <span>

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// A round opening in the ground at height 0. Things fall through it, grounds aren't drawn there, and a pit lies below.
class Opening : public Component {
public:
    float radiusPerScale = 0.9f;  // world units for each unit of the object's local x scale

    static void Describe(Fields<Opening>& fields) {
        fields("radiusPerScale", &Opening::radiusPerScale).Range(0, 10);
    }

    float Radius() const;

    // Those that are active, in the order in which they became so.
    static std::span<Opening* const> All();

    void OnEnabled() override;
    void OnDisabled() override;
};

}
