#pragma once

#include "engine/objects/component.h"

namespace engine {

template<class T> class Fields;

// Turns and rocks an interface object that covers the paused game, where no tween moves.
class PausedMotion final : public Component {
public:
    static void Describe(Fields<PausedMotion>& fields);
    void OnEnabled() override;

private:
    void Advance(double seconds);

    float turn = 0;    // degrees a second
    float rock = 0;    // degrees to either side
    float bounce = 0;  // share of the size
    float pace = 1;    // rocks and bounces a second
    double time = 0;
};

}
