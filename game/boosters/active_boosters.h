#pragma once

namespace game::boosters {

// Whether a booster runs right now. Holes, food and the round's balance look here.
struct FreezeBooster {
    inline static bool isActive = false;
    inline static float multiplier = 2;  // rivals are so much slower
};
struct AutoplayBooster {
    inline static bool isActive = false;
    static void ForceSetAutoplay(bool active) { isActive = active; }
};
struct SuperAutoPlayBooster {
    inline static bool isActive = false;
};
struct VampireBooster {
    inline static float score = 1;   // taken at each draught
    inline static float radius = 2;  // times the hole's scale
};
struct RewardUpBooster {
    inline static bool isActive = false;
    inline static float multiplier = 1;
};

}
