#pragma once

#include "engine/storage/preferences.h"

namespace game::progress {

// Which maps and levels the player has chosen and played. Where a map or level is stored that isn't there, as older
// versions may have left it, the first one is meant.
class MapNavigationPrefs {
public:
    // A map past the end becomes the last one that is open and stands in the common order.
    static void SaveSelectedPlayerMap(int value);
    static int LoadSelectedPlayerMap(int defaultValue = 0);
    static void SaveSelectedPlayerLevel(int value) { engine::Preferences::SetInt(selectedPlayerLevel, value); }
    static int LoadSelectedPlayerLevel(int defaultValue = 0);

    static void SaveLastPlayerMap(int value) { engine::Preferences::SetInt(lastPlayerMap, value); }
    static int LoadLastPlayerMap(int defaultValue = 0);
    static void SaveLastPlayerLevel(int value) { engine::Preferences::SetInt(lastPlayerLevel, value); }
    static int LoadLastPlayerLevel(int defaultValue = 0);

    // The pre-game window was opened for a new level, not to play one again.
    static void SaveIsLastPlay(bool value) { engine::Preferences::SetBool("LastPlay", value); }
    static bool LoadIsLastPlay(bool defaultValue = false) { return engine::Preferences::GetBool("LastPlay", defaultValue); }

    static void SaveIsFinalLevel(bool value) { engine::Preferences::SetBool("IsFinalLevel", value); }
    static bool LoadIsFinalLevel(bool defaultValue = false) { return engine::Preferences::GetBool("IsFinalLevel", defaultValue); }

    // The map that the menus show can't be played yet. One that is open can, whatever was saved.
    static void SaveIsClosedMap(bool value) { engine::Preferences::SetBool(isClosedMap, value); }
    static bool LoadIsClosedMap(bool defaultValue = false);
    static void DeleteIsClosedMap() { engine::Preferences::Delete(isClosedMap); }

    static void SaveIsNeverOpenedSpecialCategory(bool value) { engine::Preferences::SetBool(isNeverOpenedSpecialCategory, value); }
    static bool LoadIsNeverOpenedSpecialCategory() { return engine::Preferences::GetBool(isNeverOpenedSpecialCategory, true); }

    // Which five levels: the level's index / 5.
    static void SaveLevelDifficulty(int value) { engine::Preferences::SetInt(levelDifficulty, value); }
    static int LoadLevelDifficulty(int defaultValue = 0);

private:
    static constexpr const char* selectedPlayerMap = "SelectedPlayerMap";
    static constexpr const char* selectedPlayerLevel = "SelectedPlayerLevel";
    static constexpr const char* lastPlayerMap = "LastPlayerMap";
    static constexpr const char* lastPlayerLevel = "LastPlayerLevel";
    static constexpr const char* isClosedMap = "IsClosedMap";
    static constexpr const char* isNeverOpenedSpecialCategory = "IsNeverOpenedSpecialCategory";
    static constexpr const char* levelDifficulty = "LevelDifficultyData";
};

}
