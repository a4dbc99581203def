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
    engine::Ref<IEatable> closestEatable;  // chosen as target
    engine::Ref<IEatable> GOclosest;       // followed
    float nearest = std::numeric_limits<float>::infinity();  // of what the search has found so far
    float foodSize = 0;
    engine::Vec3 direction{0};
};

}
