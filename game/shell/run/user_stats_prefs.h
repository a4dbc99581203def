#pragma once

#include <string>

#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"

namespace game::shell {

// Who plays, and how far he has come.
class UserStatsPrefs {
public:
    static std::string PlayerName();  // the game's own for him, until he types one

    static bool LoadIsFirstLoad();  // the game has never been started
    static void SaveIsFirstLoad();
    static bool IsFirstGame();  // no round was finished yet
    static void SetIsFirstGame(bool value);

    // The first round has its own times, in seconds.
    static float FirstGameFoodRandRespawnTime();  // another one at each call
    static constexpr engine::Preference<int> FirstGameLevelTime{PlayerPrefsController::FirstGameLevelTime, 120, 10, 3600};

    static constexpr int mostCounted = 1'000'000'000;
    static constexpr engine::Preference<int> WinsCount{PlayerPrefsController::WinsCount, 0, 0, mostCounted};
    static constexpr engine::Preference<int> TotalCompletedTasksCount{PlayerPrefsController::TotalTasksCount, 0, 0, mostCounted};
    static constexpr engine::Preference<int> ResetsCount{PlayerPrefsController::ResetsCount, 0, 0, mostCounted};  // of tasks
    static constexpr engine::Preference<bool> IsUsedBooster{PlayerPrefsController::IsUsedBooster};
    static constexpr engine::Preference<bool> IsGotInsta{PlayerPrefsController::IsGotInsta};
};

}
