#pragma once

#include "engine/interface/touches.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// Whoever touches the cover while he waits feeds the mascot: from under his finger something flies into its mouth.
class FeedingHand : public engine::Component, public engine::Pressable {
public:
    static void Describe(engine::Fields<FeedingHand>& fields);
    void OnPressed(const engine::Touch& touch) override;

private:
    engine::Ref<engine::Object> food;  // holds the treats
};

// One of these. All covers show the same, so that it flies on when another one takes over.
class Treat : public engine::Component {
public:
    static constexpr int most = 3;  // at once

    static void Describe(engine::Fields<Treat>& fields);
    static void Throw(engine::Vec2 from);
    void OnFrame() override;

private:
    int number = 0;
    engine::Vec2 into{0};  // within its parent
};

}
