/*
 * Keeps one chosen mode per place in the preferences, with names as the stored form of both place
 * and mode, so a changed name no longer finds the old entry.
 */
#include "game/rounds/free_play.h"

#include "engine/storage/preferences.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using shell::GameModeTypes;
using utilities::types::EnumName;

namespace {

std::string KeyOf(shell::Locations place) { return "LastMode/" + EnumName(place).ToString(); }

}

void DzenMenuPrefs::SaveLastGameMode(shell::Locations place, GameModeTypes mode) {
    engine::Preferences::SetString(KeyOf(place), EnumName(mode).ToString());
}

GameModeTypes DzenMenuPrefs::LoadLastGameMode(shell::Locations place) {
    // Text that names no mode gives Classic.
    return utilities::types::ValueNamed<GameModeTypes>(engine::Preferences::GetString(KeyOf(place))).value_or(GameModeTypes::Classic);
}

}
