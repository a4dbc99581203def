/*
 * Reads the stored choice of map, level and row back as an index that exists now. Maps are checked
 * against the number of maps, levels and rows against the map they belong to, so that map's index
 * is read first. A stored number that doesn't fit is left as it is in the preferences; the reading
 * gives 0 instead.
 */
#include "game/progress/map_navigation_prefs.h"

#include "game/progress/maps_data_base.h"

namespace game::progress {

using engine::Preferences;

namespace {

int Load(const char* key, int defaultValue, int count) {
    const int index = Preferences::GetInt(key, defaultValue);
    // The default is checked too: with 12 maps, a stored or default 15 gives 0.
    return index >= 0 && index < count ? index : 0;
}
int LoadMap(const char* key, int defaultValue) { return Load(key, defaultValue, MapsDataBase::mapsCount()); }
int LoadLevel(const char* key, int defaultValue, int map) { return Load(key, defaultValue, MapsDataBase::GetMap(map).levelsCount()); }

}

void MapNavigationPrefs::SaveSelectedPlayerMap(int value) {
    value = std::max(value, 0);
    if (value >= MapsDataBase::mapsCount()) {
        // If no common map is open, the number is saved as it came, and with this number of maps
        // it reads back as 0.
        for (int map = MapsDataBase::mapsCount() - 1; map >= 0; --map) {
            const MapData& each = MapsDataBase::GetMap(map);
            if (each.cardType == LocationsCardsDisplayType::Special || !each.isOpen) continue;
            value = map;
            break;
        }
    }
    Preferences::SetInt(selectedPlayerMap, value);
}

int MapNavigationPrefs::LoadSelectedPlayerMap(int defaultValue) { return LoadMap(selectedPlayerMap, defaultValue); }
int MapNavigationPrefs::LoadSelectedPlayerLevel(int defaultValue) {
    return LoadLevel(selectedPlayerLevel, defaultValue, LoadSelectedPlayerMap());
}
int MapNavigationPrefs::LoadLastPlayerMap(int defaultValue) { return LoadMap(lastPlayerMap, defaultValue); }
int MapNavigationPrefs::LoadLastPlayerLevel(int defaultValue) { return LoadLevel(lastPlayerLevel, defaultValue, LoadLastPlayerMap()); }
bool MapNavigationPrefs::LoadIsClosedMap(bool defaultValue) {
    return Preferences::GetBool(isClosedMap, defaultValue) && !MapsDataBase::GetMap(LoadSelectedPlayerMap()).isOpen;
}
int MapNavigationPrefs::LoadLevelDifficulty(int defaultValue) {
    // 20 levels make four rows, so 0 to 3 are accepted.
    const int rows = MapsDataBase::GetMap(LoadSelectedPlayerMap()).levelsCount() / MapData::levelsInRow;
    return Load(levelDifficulty, defaultValue, rows);
}

}
