#pragma once

#include <string>

#include "engine/application/shared_state.h"
#include "engine/events/event.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/rating/rate_us_controller.h"

namespace engine {
class AudioClip;
class AudioSource;
class Object;
class Transform;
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

    inline static engine::SharedState<RateUsController> rateUs;

    // How the screen stands, which decides about layouts. SettingsPrefs knows how the player wants it.
    static bool IsPortrait();
    static void SetOrientationPortrait();
    static void SetOrientationLandscape();
    static void SetOrientationForce();  // as the player has chosen
    static void SetOrientation();       // the same for a choice that he makes now
    static engine::Event<>& onOrientationChange();  // it was asked for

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

    static constexpr engine::Preference<int> IsLoadedFirstAds{PlayerPrefsController::IsLoadedFirstAds};
    static void StartFirstAds();  // asks for the first advertisements, once

    static void DoVibration(int milliseconds = 400);  // unless the player has switched it off

    // A press on something that is no button of the interface.
    static void DoClickEffect(engine::Transform& transformObj, float duration = 0.25f, float strength = 0.2f, int vibrato = 10);
    static void PlayClickSound();

    // On a source of the camera's own, which goes when the clip is over. With `noRepeat` one that plays already begins
    // anew; from `noRepeatCount` of these on, that is all.
    static void PlaySound(engine::Object& mainCamera, engine::AudioClip& audioClip, bool loop = false, float volume = 1,
                          bool noRepeat = false, int noRepeatCount = 1);
    static void StopSound(const engine::AudioClip& audioClip, engine::Object& mainCamera);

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
