#pragma once

#include "engine/tweens/tween.h"

namespace engine {

// Several tweens as one: to wait for, to loop, to end together.
//
//     Sequence().Then(MoveTo(card, up, 0.2f)).Join(TurnTo(card, flipped, 0.2f)).Then(MoveTo(card, down, 0.3f));
//
// Each keeps its own target, delay, ease and callbacks. They run on the sequence's clock.
class Sequence : public Tween {
public:
    Sequence();

    Sequence& Then(const Tween& tween);                // after all that was added before
    Sequence& Join(const Tween& tween);                // together with the last one
    Sequence& At(float seconds, const Tween& tween);   // counted from the sequence's start
    Sequence& ThenCall(std::function<void()> call);
};

}
