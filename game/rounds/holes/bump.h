#pragma once

#include "engine/maths/vectors.h"

namespace game::rounds {

class Enemy;
class PlayerControl;

// Where neither hole can swallow the other, as they are equal or the mode has all of them race, they bump like balls. Both
// spring back, their rims and signs jump, and she looks at him before she goes on, around him.
class Bump {
public:
    explicit Bump(Enemy& her) : she(her) {}

    void OnFrame();  // when both have moved
    bool IsTakenAback() const { return passed < looks; }
    engine::Vec3 PastPlayer(engine::Vec3 way) const;  // hers, where it would lead through him
    void Forget() { passed = again; }

private:
    bool IsHarmless() const;
    float Touch() const;  // how far apart their middles are when they meet
    engine::Vec3 FromPlayer() const;
    void Begin(PlayerControl& player);

    static constexpr float looks = 0.45f, again = 1.2f;  // seconds
    Enemy& she;
    float passed = again;
};

}
