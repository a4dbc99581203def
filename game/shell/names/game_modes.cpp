#include "game/shell/names/game_modes.h"

namespace game::shell {

void GameModes::Look::Describe(engine::Fields<Look>& fields) {
    fields("icon", &Look::icon).Required();
    fields("name", &Look::name);
    fields("description", &Look::description);
    fields("counts", &Look::counts);
    fields("call", &Look::call);
}

void GameModes::Describe(engine::Fields<GameModes>& fields) { fields("modes", &GameModes::modes).Required(); }

const GameModes::Look& GameModes::LookOf(GameModeTypes mode) {
    static const Look none;
    const GameModes* const all = engine::Resources::Load<GameModes>(resource);
    if (!all) return none;
    const auto found = all->modes.find(mode);
    return found == all->modes.end() ? none : found->second;
}

}
