#pragma once

#include "engine/events/event.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::shell {

// What the player has chosen in the settings.
struct SettingsPrefs {
    static constexpr const char* isMusic = "isMusic";

    static bool HasIsMusicEnable() { return engine::Preferences::Has(isMusic); }
    static bool LoadIsMusicEnable() { return engine::Preferences::GetInt(isMusic, 1) == 1; }
    static void SaveIsMusicEnable(bool value) { engine::Preferences::SetInt(isMusic, value ? 1 : 0); }

    // The side of the boosters in a round: that of the thumb which doesn't steer.
    static bool LoadIsBoostersRight() { return engine::Preferences::GetInt(PlayerPrefsController::IsBoostersRight) == 1; }
    static void SaveIsBoostersRight(bool value) {
        engine::Preferences::SetInt(PlayerPrefsController::IsBoostersRight, value ? 1 : 0);
        onBoostersSideChange();
    }
    inline static engine::Event<> onBoostersSideChange;

    // How the player wants to hold the device. How the screen stands now tells ScreenOrientation::IsPortrait.
    static bool HasOrientation() { return engine::Preferences::Has(PlayerPrefsController::IsPortraitOrientation); }
    static bool LoadIsPortraitOrientation() { return engine::Preferences::GetInt(PlayerPrefsController::IsPortraitOrientation, 1) == 1; }
    static void SaveIsPortraitOrientation(bool value) {
        engine::Preferences::SetInt(PlayerPrefsController::IsPortraitOrientation, value ? 1 : 0);
    }
    // The player was asked for it.
    static bool LoadIsOrientationDone() { return engine::Preferences::GetBool(isOrientationDone); }
    static void SaveIsOrientationDone() { engine::Preferences::SetBool(isOrientationDone, true); }

private:
    static constexpr const char* isOrientationDone = "IsOrientationDone";
};

}
