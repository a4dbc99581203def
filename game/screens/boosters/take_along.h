#pragma once

#include "game/shell/names/booster_type.h"

namespace game::screens {

// The player takes a booster along. Whoever has to make room for it is named.
void TakeAlong(shell::BoosterType type, bool isHeard = true);

}
