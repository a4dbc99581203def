#pragma once

#include "engine/storage/preferences.h"

namespace game::shell {

// What the player has chosen in the settings.
struct SettingsPrefs {
    static constexpr const char* isMusic = "isMusic";

    static bool LoadIsMusicEnable() { return engine::Preferences::GetInt(isMusic, 1) == 1; }
    static void SaveIsMusicEnable(bool value) { engine::Preferences::SetInt(isMusic, value ? 1 : 0); }
};

}
