#pragma once

#include "engine/events/event.h"
#include "engine/objects/component_type.h"

namespace engine {
class Object;
}
namespace game::skins {
class SkinView;
}

namespace game::rounds {

// What is seen of a hole that another one has swallowed: with all that it looks like it spins down into the eater, who
// gulps. It goes on while time stands, as it does for an offer to whoever was swallowed.
class SwallowedHole : public engine::Component {
public:
    inline static engine::Event<engine::Object&> gulped;  // with who has swallowed, when nothing more is seen of the other one

    static void Show(engine::Object& eaten, engine::Object& eater);

    static void Describe(engine::Fields<SwallowedHole>& fields);
    void OnFrame() override;

private:
    void Gulp();

    engine::Ref<engine::Object> celebration;  // out of the player's hole, when it was his
    engine::Ref<engine::Object> eater;
    engine::Vec3 from{0};
    engine::Vec3 into{0};
    float scale = 1;
    float passed = 0;
    float lasts = 0.6f;      // seconds
    float spins = 300;       // degrees
    bool isGulped = false;
};

}
