#pragma once

#include <vector>

#include "game/rounds/display/round_display.h"
#include "game/rounds/round.h"

namespace game::rounds {

class AbilityActivationUI;
class ChangeLightColor;
class PlayerControl;
class SpawnPoint;

// The round that is played. `round` and `display` end with it, the rest is set again by whoever owns it.
class LocalInformation {
public:
    inline static Round round;
    inline static RoundDisplay display;

    inline static engine::Ref<PlayerControl> player;
    inline static std::vector<engine::Ref<SpawnPoint>> spawnPoints;
    inline static std::vector<engine::Ref<SpawnPoint>> easySpawnPoints;
    inline static engine::Ref<engine::Object> locationGO;  // root of the scenery
    inline static engine::Ref<ChangeLightColor> lightColor;
    inline static engine::Ref<AbilityActivationUI> abilityActivationUI;

    static constexpr float UNLIMITED_COMPLETE_PERCENT = 99;    // a free-eating round counts as complete
    static constexpr float UNLIMITED_WAIT_LAST_OBJECT = 20;    // seconds that it then waits for the last objects

    static void Reset();
    // The eaten share of the food by number, in percent; never goes down within a round.
    static float CalculatePercent();
};

}
