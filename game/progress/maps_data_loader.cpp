#include "game/progress/maps_data_loader.h"

#include "engine/storage/preferences.h"
#include "game/saving/player_data_files.h"

namespace game::progress {

bool MapsDataLoader::HasSave() { return saving::PlayerDataFiles().HasKey("Data", "00"); }
void MapsDataLoader::SaveCurrentVersion(int version) { engine::Preferences::SetInt("ApplicationVersion", version); }

}
