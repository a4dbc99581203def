#pragma once

#include <vector>

#include "engine/data/resources.h"

namespace game::skins {

struct BaseSkin;

// The speeds of a skin's levels in versions before skins had abilities, which had other levels.
struct LegacySkinData {
    std::vector<float> speeds;

    static void Describe(engine::Fields<LegacySkinData>& fields);
};

// In the order of skins. Empty as long as no player comes from such a version.
class LegacySkinsBase : public engine::Asset {
public:
    static constexpr const char* resource = "Skins/LegacySkinsBase";
    static void Describe(engine::Fields<LegacySkinsBase>& fields);

    std::vector<LegacySkinData> skins;
};

struct SkinsUpdateAfterAbilityAdded {
    // The first level that is as fast.
    static int ConvertToNewSkinLevel(const BaseSkin& skin, float legacySpeed);
    // What an old level is worth now: never so much that the ability comes by itself.
    static int LevelFor(const BaseSkin& skin, const LegacySkinData& old);
};

}
