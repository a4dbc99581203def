#pragma once

#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// How a value runs from its start (0) to its end (1). Back and elastic ones leave that range on the way.
enum class Ease {
    Unset,  // as QuadOut
    Linear,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    BackIn, BackOut, BackInOut,
    ElasticIn, ElasticOut, ElasticInOut,
};

// Exactly 0 at 0 and exactly 1 at 1.
float Eased(Ease ease, float progress);

std::vector<std::pair<std::string_view, Ease>> NamesOf(Ease);

}
