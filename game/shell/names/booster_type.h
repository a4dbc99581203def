#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

namespace game::shell {

// The numbers index the saved unlocks, the names are preference keys and asset names: never change one, and leave none out.
enum class BoosterType : std::uint8_t {
    Speed = 0,
    Freeze = 1,
    Magneto = 2,
    Killer = 3,
    RewardUp = 4,
    Immortal = 5,
    Vampire = 6,
    Autoplay = 7,
    MaxSkin = 8,
    Clone = 9,
    EnemyRadar = 10,
    SuperAutoPlay = 11,
    SuperMagnet = 12,
    SuperSpeedUp = 13,
    HoleRain = 14,
};

inline engine::EnumNames<BoosterType> NamesOf(BoosterType) {
    using enum BoosterType;
    return {{"Speed", Speed},           {"Freeze", Freeze},
            {"Magneto", Magneto},       {"Killer", Killer},
            {"RewardUp", RewardUp},     {"Immortal", Immortal},
            {"Vampire", Vampire},       {"Autoplay", Autoplay},
            {"MaxSkin", MaxSkin},       {"Clone", Clone},
            {"EnemyRadar", EnemyRadar}, {"SuperAutoPlay", SuperAutoPlay},
            {"SuperMagnet", SuperMagnet}, {"SuperSpeedUp", SuperSpeedUp},
            {"HoleRain", HoleRain}};
}

}
