#pragma once

namespace game::money {

// What playing a new level costs. No level costs any yet, so it is always full.
class GameEnergy {
public:
    static bool HaveToLoseEnergyOnThisLevel() { return false; }
    static int Count() { return 5; }
    static bool IsHaveEnoughtEnergy() { return Count() > 0; }
};

}
