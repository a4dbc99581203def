#include "game/modes/register_modes.h"

#include "game/modes/classic.h"
#include "game/modes/solo.h"

namespace game::modes {

void RegisterModes() {
    using Modes = engine::RecordTypes<rounds::BaseGameModeParameters>;
    Modes::Add<ClassicGameModeParameters>("Classic");
    Modes::Add<SoloGameModeParameters>("Solo");
}

}
