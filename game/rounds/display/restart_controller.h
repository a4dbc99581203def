#pragma once

#include "engine/objects/ref.h"

namespace game::rounds {

class GameManager;

// Plays the same level again. On the newest level of a place this costs energy, and so does leaving it.
class RestartController {
public:
    explicit RestartController(GameManager& manager);

    static bool IsHaveRestart();  // the last unit of energy is for the next level
    static bool IsNeedLoseEnergy();

    void TryLoseEnergyAndRestartLevel();
    void RestartLevel();

private:
    static bool TryLoseEnergy();

    engine::Ref<GameManager> _manager;
};

// Leaves the level for the map.
class ExitCurrentLevelController {
public:
    static void ExitCurrentLevel();
};

}
