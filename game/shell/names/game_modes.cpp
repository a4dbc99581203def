/*
 * Reads the looks of the modes from one asset and finds the look for a given mode.
 */
#include "game/shell/names/game_modes.h"

namespace game::shell {

void GameModes::Look::Describe(engine::Fields<Look>& fields) {
    fields("icon", &Look::icon);
    fields("name", &Look::name);
    fields("description", &Look::description);
    fields("counts", &Look::counts);
}

void GameModes::Describe(engine::Fields<GameModes>& fields) { fields("modes", &GameModes::modes).Required(); }

const GameModes::Look& GameModes::LookOf(GameModeTypes mode) {
    // Static, because the function returns a reference: it must outlive the call. Its counts still
    // hold the default text.
    static const Look none;
    const GameModes* const all = engine::Resources::Load<GameModes>(resource);
    if (!all) return none;
    auto found = all->modes.find(mode);
    const auto kind = std::ranges::find_if(allEvents, [&](const EventTypes* each) { return each->Has(static_cast<int>(mode)); });
    const bool isLikeOthers = found == all->modes.end() && kind != std::end(allEvents);
    // Without an entry of its own, EventOddityParis (22) takes that of the kind's first number,
    // 20. An entry for 22 would win.
    if (isLikeOthers) found = all->modes.find(static_cast<GameModeTypes>((*kind)->first));
    return found == all->modes.end() ? none : found->second;
}

}
