#pragma once

#include "engine/interface/graphic.h"
#include "engine/interface/touches.h"

namespace engine {

// Steers an object over the ground: it appears where the finger lands and tells a direction, at full speed always.
// Its own rectangle, with an image that takes touches, is where fingers may land; whatever lies above it comes first.
// `base` and `knob` are shown meanwhile. Made see-through, it still works.
// A finger that has landed steers until it is lifted, wherever it goes: a mouse easily leaves the window. Then another
// one takes over that has landed meanwhile, as when the thumbs take turns.
class Joystick final : public Component, public Pressable {
public:
    float tmSpeed = 10;  // units a second
    bool visible = false;  // a finger is on it now

    void SetTarget(Object* value) { target = value; }
    Event<> onMoved;  // the target, just now
    // Off, fingers move nothing, and `visible` is cleared. One that is still down steers as soon as it is on again.
    void SetActivated(bool value);

    // Of length 1, or 0 without a finger and near the base.
    Vec2 Direction() const { return direction; }

    static void Describe(Fields<Joystick>& fields);
    void OnCreated() override { Show(false); }
    void OnFrame() override;
    void OnDisabled() override { LetGo(); }
    void OnPressed(const Touch& touch) override;

private:
    static constexpr int none = -1;

    void Begin(const Touch& touch);
    void Steer(Vec2 fingerAt);
    void LetGo();
    void Show(bool value);

    Ref<Object> target;
    Ref<Rectangle> base;
    Ref<Rectangle> knob;
    float deadZone = 12;  // canvas units from the base
    float reach = 140;    // farther out, the base follows the finger

    bool isActivated = true;
    int finger = none;
    int nextFinger = none;
    Vec2 center{0};  // of the base, in the space of the own rectangle
    Vec2 direction{0};
};

}
