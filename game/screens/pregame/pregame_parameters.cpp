/*
 * Looks up a place's colour and gives a fixed purple to a place that has no entry.
 */
#include "game/screens/pregame/pregame_parameters.h"

namespace game::screens {

engine::Color PregameParameters::PatternColor(shell::Locations place) const {
    constexpr engine::Color plain{0.55f, 0.36f, 0.75f, 1};
    const auto found = colors.find(place);
    return found == colors.end() ? plain : found->second;
}

}
