#pragma once

#include <fmt/format.h>

#include "engine/storage/preferences.h"

namespace game::progress {

// Locations that have opened and that the player hasn't looked at yet, by their number.
struct LocationsWarningsPrefs {
    static bool LoadNewLocationWarning(int mapId) { return engine::Preferences::GetBool(Key("NewLocationWarning", mapId)); }
    static void SaveNewLocationWarning(int mapId, bool state) {
        engine::Preferences::SetBool(Key("NewLocationWarning", mapId), state);
    }
    // Each gets the mark once.
    static bool LoadIsShowedNewLocationWarning(int mapId) {
        return engine::Preferences::GetBool(Key("IsShowedNewLocationWarning", mapId));
    }
    static void SaveIsShowedNewLocationWarning(int mapId, bool state) {
        engine::Preferences::SetBool(Key("IsShowedNewLocationWarning", mapId), state);
    }

private:
    static std::string Key(const char* name, int mapId) { return fmt::format("{}_{}", name, mapId); }
};

}
