#include "game/modes/register_modes.h"

#include "game/modes/classic.h"

namespace game::modes {

void RegisterModes() { engine::RecordTypes<rounds::BaseGameModeParameters>::Add<ClassicGameModeParameters>("Classic"); }

}
