#pragma once

#include "engine/flow/routine.h"
#include "game/rounds/eatable.h"

namespace game::rounds {

// How large holes are, and how they get there.
class HoleGrowth {
public:
    // At a level, without the player's own factors.
    static float SizeOfLevel(int level);
    // The hole glides from `scale` to its new size in about a second. One of them for each hole: stop the last one.
    static engine::Routine LevelUpPlayer(engine::Ref<IEatable> hole, float scale, float targetSize);
};

}
