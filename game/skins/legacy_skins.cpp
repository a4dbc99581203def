/*
 * Turns a skin's level from an older table of speeds into one of its present levels, by comparing
 * speeds.
 */
#include "game/skins/legacy_skins.h"

#include "game/skins/skins_data_base.h"

namespace game::skins {

void LegacySkinData::Describe(engine::Fields<LegacySkinData>& fields) { fields("speeds", &LegacySkinData::speeds).Required(); }
void LegacySkinsBase::Describe(engine::Fields<LegacySkinsBase>& fields) { fields("skins", &LegacySkinsBase::skins); }

int SkinsUpdateAfterAbilityAdded::ConvertToNewSkinLevel(const BaseSkin& skin, float legacySpeed) {
    for (int level = 0; level < skin.levelCount(); ++level) {
        // The first level at least as fast wins: with speeds 5, 10, 15, an old 8 gives level 1.
        if (legacySpeed <= skin.levelData[level].speed) return level;
    }
    return skin.levelCount() - 1;
}

int SkinsUpdateAfterAbilityAdded::LevelFor(const BaseSkin& skin, const LegacySkinData& old) {
    // The result stays below the level that brings the ability.
    const int lastPlain = std::max(skin.GetEvolveLevelId() - 1, 0);
    // This also keeps the index below within `speeds`, even when that is empty.
    if (skin.level >= static_cast<int>(old.speeds.size()) - 1) return lastPlain;
    return std::min(lastPlain, ConvertToNewSkinLevel(skin, old.speeds[skin.level]));
}

}
