/*
 * Keeps the colours by place as a loaded asset and derives a lighter shine from each.
 */
#pragma once

#include <map>

#include "engine/data/resources.h"
#include "game/shell/names/locations.h"

namespace game::screens {

// Each place has its colour in the window before a round.
class PregameParameters : public engine::Asset {
public:
    static constexpr const char* resource = "PregameParameters";
    static void Describe(engine::Fields<PregameParameters>& fields) { fields("colors", &PregameParameters::colors).Required(); }

    engine::Color PatternColor(shell::Locations place) const;
    // Three tenths of the way to white: a channel of 0.5 becomes 0.65, and 1 stays 1.
    engine::Color ShineColor(shell::Locations place) const { return glm::mix(PatternColor(place), engine::Color(1), 0.3f); }

private:
    std::map<shell::Locations, engine::Color> colors;
};

}
