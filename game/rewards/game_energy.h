#pragma once

#include "engine/storage/preferences.h"

namespace game::rewards {

// What playing a new level costs. No level costs any yet.
class GameEnergy {
public:
    static bool HaveToLoseEnergyOnThisLevel() { return false; }
    static int Count() { return engine::Preferences::GetInt("CountEnergy", 5); }
};

}
