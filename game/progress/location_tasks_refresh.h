#pragma once

#include <optional>

#include "engine/time/date_time.h"
#include "game/progress/reward.h"

namespace game::progress {

// A place where all is done can be played anew: with other tasks and gifts, and no stars but those that count for
// new places. After that it rests for a day; a film takes some hours off.
class LocationTasksRefresh {
public:
    enum class State { Inactive, Active, Cooldown };
    static State GetState(int mapId);
    static int GoalTasksCount(int mapId);                 // stars that it takes
    static engine::TimeSpan GetCooldownLeft(int mapId);   // 0 when it is over
    static void SkipCooldownTime(int mapId);              // what one film is worth

    // Everything at once. Behind a closed cover, since the map shows what it changes.
    static void ResetProcess(int mapId);
    static void CompleteReset();  // at the start of the game: what a crash of an earlier version has cut short

    // Every task of every open map, with others instead. Levels stay open, and stars are kept.
    static void ResetAllTasks();

    // What a place's new beginning pays waits until the player has it, also over a restart.
    static std::optional<Reward> GetWaitingBonus();
    static void OnBonusClaimed();
};

}
