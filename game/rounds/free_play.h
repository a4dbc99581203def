#pragma once

#include "game/shell/names/locations.h"
#include "game/shell/names/mode_types.h"

namespace game::rounds {

// The mode that the player has chosen for free play, on each place. The next free round there is played so.
struct DzenMenuPrefs {
    static void SaveLastGameMode(shell::Locations place, shell::GameModeTypes mode);
    static shell::GameModeTypes LoadLastGameMode(shell::Locations place);
};

}
