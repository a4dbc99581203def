#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Object;
}

namespace game::rounds {

// What is seen of a hole that another one has swallowed: it slides into the eater and shrinks away.
class SwallowedHole : public engine::Component {
public:
    static void Show(engine::Object& eaten, engine::Object& eater);
    static float Lasts();  // seconds

    static void Describe(engine::Fields<SwallowedHole>& fields);
    void OnFrame() override;

private:
    engine::Ref<engine::Object> eater;
    engine::Vec3 from{0};
    float scale = 1;
    float passed = 0;
    float lasts = 0.55f;
};

}
