#pragma once

#include <limits>

#include "engine/maths/vectors.h"
#include "game/rounds/eatable.h"

namespace game::rounds {

class PlayerControl;

// The player's hole steers itself, while an autoplay booster runs and no finger does.
class PlayerAutoplay {
public:
    explicit PlayerAutoplay(PlayerControl& hole) : hole(hole) {}

    void Steer();  // in each frame
    void ResetAutoObjects();

private:
    static bool IsAutoplay();
    void AutoFindClosestFood();
    void AutoFindClosestEnemy();
    void AutoFindController();
    void MovePlayer(engine::Vec3 target);
    bool IsNeedResetObject() const;

    PlayerControl& hole;
    engine::Ref<IEatable> _closestEatable;  // chosen as target
    engine::Ref<IEatable> _GOclosest;       // followed
    float _distance = std::numeric_limits<float>::infinity();
    float _foodSize = 0;
    engine::Vec3 _direction{0};
};

}
