#pragma once

namespace engine {
class Transform;
}

namespace game::shell {

// What the hand feels and the ear hears of a touch.
class Feedback {
public:
    static void DoVibration(int milliseconds = 400);  // unless the player has switched it off

    // A press on something that is no button of the interface.
    static void DoClickEffect(engine::Transform& transformObj, float duration = 0.25f, float strength = 0.2f, int vibrato = 10);
    static void PlayClickSound();
};

}
