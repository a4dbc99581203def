#include "game/progress/map_navigation_prefs.h"

#include "game/progress/maps_data_base.h"

namespace game::progress {

using engine::Preferences;

namespace {

int LoadMap(const char* key, int defaultValue) {
    const int map = Preferences::GetInt(key, defaultValue);
    return map >= 0 && map < MapsDataBase::mapsCount() ? map : 0;
}

int LoadLevel(const char* key, int defaultValue, int map) {
    const int level = Preferences::GetInt(key, defaultValue);
    return level >= 0 && level < static_cast<int>(MapsDataBase::GetMap(map).levels.size()) ? level : 0;
}

}

void MapNavigationPrefs::SaveSelectedPlayerMap(int value) {
    value = std::max(value, 0);
    if (value >= MapsDataBase::mapsCount()) {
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

}
