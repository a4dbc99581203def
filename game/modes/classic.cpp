/*
 * Makes the handler of a classic round from its parameters.
 */
#include "game/modes/classic.h"

namespace game::modes {

std::unique_ptr<rounds::BaseGameModeHandler> ClassicGameModeParameters::GetModeHandler() const {
    return std::make_unique<ClassicGameModeHandler>(*this);
}

}
