#pragma once

#include <string>

#include "engine/application/shared_state.h"
#include "engine/storage/preferences.h"
#include "game/services/rate_us_controller.h"
#include "game/shell/preference_keys.h"

namespace engine {
class AudioSource;
}

namespace game::shell {

// Small questions and commands of the whole game, most of them over preferences.
class Extentions {
public:
    static constexpr int mostCounted = 1'000'000'000;
    static constexpr engine::Preference<int> WinsCount{PlayerPrefsController::WinsCount, 0, 0, mostCounted};
    static constexpr engine::Preference<int> TotalCompletedTasksCount{PlayerPrefsController::TotalTasksCount, 0, 0, mostCounted};
    static constexpr engine::Preference<int> ResetsCount{PlayerPrefsController::ResetsCount, 0, 0, mostCounted};  // of tasks
    static constexpr engine::Preference<bool> IsUsedBooster{PlayerPrefsController::IsUsedBooster};
    static constexpr engine::Preference<bool> IsGotInsta{PlayerPrefsController::IsGotInsta};

    inline static engine::SharedState<services::RateUsController> rateUs;

    static bool IsPortrait();
    static std::string PlayerName();
    static float ShadowsAngle();  // degrees; -1 leaves the light as it is

    // The first round has its own times, in seconds.
    static float FirstGameFoodRandRespawnTime();  // another one at each call
    static constexpr engine::Preference<int> FirstGameLevelTime{PlayerPrefsController::FirstGameLevelTime, 120, 10, 3600};

    // The first of its kind costs nothing, if the remote configuration says so.
    static bool IsNeedFirstSuperboosterFree();
    static void SetIsNeedFirstSuperboosterFree(bool value);
    static bool IsNeedFirstGiftFree();
    static void SetIsNeedFirstGiftFree(bool value);

    static void DoVibration(int milliseconds);  // unless the player has switched it off

    // The menus' music, as soon as it exists: from now on it comes back as loud as it is then.
    static void StartMusic(engine::AudioSource* music);
    // The player's choice for it.
    static void OnMusic();
    static void OffMusic();
    // It is silent in a round.
    static void FadeMusic();
    static void UnFadeMusic();
};

// How far the player has come.
class UserStatsPrefs {
public:
    static bool IsFirstGame();  // no round was finished yet
    static void SetIsFirstGame(bool value);
    static bool LoadIsFirstLoad();  // the game has never been started
    static void SaveIsFirstLoad();
};

}
