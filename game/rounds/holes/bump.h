#pragma once

#include "engine/maths/vectors.h"

namespace game::rounds {

class Enemy;
class IEatable;
class PlayerControl;

// Where neither hole swallows the other, as they are equal, the mode has all of them race, or she spares him, she and the player
// bump like balls. Both spring back, their rims and signs jump, and she looks at him before she goes on, around him. Before his
// eyes rivals as large as each other give way, too, without a fuss.
class Bump {
public:
    explicit Bump(Enemy& her) : she(her) {}

    void OnFrame();  // when both have moved
    bool IsTakenAback() const { return passed < looks; }
    engine::Vec3 Past(engine::Vec3 way) const;  // hers, where it would lead through one of them
    void Forget() { passed = again; }

private:
    bool IsHarmless() const;  // the player, to her, and she to him
    bool IsOnHerWay() const;  // the player, whom she could swallow
    bool GivesWayTo(const Enemy& other) const;
    float Touch(IEatable& other) const;  // how far apart their middles are when they meet
    engine::Vec3 From(IEatable& other) const;
    engine::Vec3 Past(engine::Vec3 way, IEatable& other) const;
    void GiveWay();
    void Begin(PlayerControl& player);

    static constexpr float looks = 0.45f, again = 1.2f;  // seconds
    Enemy& she;
    float passed = again;
};

}
