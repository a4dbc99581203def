/*
 * Describes skins and their levels as data and answers questions about a skin's growth. Levels are
 * either listed in the data or appended by `GrowAs`, which works them out from the skin's final
 * bonuses and price. Everything else goes by `level`, an index into `levelData` from 0. The level
 * where the ability first appears splits the levels into two stretches, each shown and measured on
 * its own.
 */
#include "game/skins/base_skin.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/sprite.h"
#include "game/money/stars.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::skins {

engine::EnumNames<SkinType> NamesOf(SkinType) {
    using enum SkinType;
    return {{"Opened", Opened}, {"Buy", Buy}, {"Stars", Stars}, {"RewardOnly", RewardOnly}, {"Closed", Closed}};
}

void SkinLevel::Describe(engine::Fields<SkinLevel>& fields) {
    fields("model", &SkinLevel::modelTemplate).Required();
    fields("zubosToNextLevel", &SkinLevel::zubosToNextLevel).Range(0, 1000000);
    fields("hardToNextLevel", &SkinLevel::hardToNextLevel).Range(0, 10000);
    fields("speed", &SkinLevel::speed).Range(0, 100);
    fields("size", &SkinLevel::size).Range(0, 100);
    fields("time", &SkinLevel::time).Range(0, 100);
    fields("reward", &SkinLevel::reward).Range(0, 100);
    fields("isHaveAbility", &SkinLevel::isHaveAbility);
    fields("abilityLevel", &SkinLevel::abilityLevel).Range(0, 100);
}

void SkinGrowth::Describe(engine::Fields<SkinGrowth>& fields) {
    fields("look", &SkinGrowth::look).Range(1, 9);
    fields("bonuses", &SkinGrowth::bonuses).Range(0, 1);
    fields("price", &SkinGrowth::price).Range(0, 10);
    fields("takesGems", &SkinGrowth::takesGems);
    fields("isHaveAbility", &SkinGrowth::isHaveAbility);
    fields("abilityLevel", &SkinGrowth::abilityLevel).Range(0, 100);
}

void BaseSkin::Describe(engine::Fields<BaseSkin>& fields) {
    fields("preview", &BaseSkin::preview);
    fields("name", &BaseSkin::name).Required();
    fields("skinType", &BaseSkin::defaultSkinType);
    fields("openLocationOrderId", &BaseSkin::openLocationOrderId).Range(0, noLocation);
    fields("skinCost", &BaseSkin::skinCost).Range(0, 1000000);
    fields("gems", &BaseSkin::gems).Range(0, 10000);
    fields("starsToUnlock", &BaseSkin::starsToUnlock).Range(0, 10000);
    fields("openedLevel", &BaseSkin::openedLevel).Range(0, 100);
    fields("showedEvolvedLevel", &BaseSkin::showedEvolvedLevel).Range(0, 100);
    fields("unlockHintTerm", &BaseSkin::unlockHintTerm);
    fields("skill", &BaseSkin::skill);
    fields("isVip", &BaseSkin::isVip);
    fields("ability", &BaseSkin::ability);
    fields("speed", &BaseSkin::speed).Range(0, 100);
    fields("size", &BaseSkin::size).Range(0, 100);
    fields("time", &BaseSkin::time).Range(0, 100);
    fields("reward", &BaseSkin::reward).Range(0, 100);
    fields("levels", &BaseSkin::levelData);
}

// Appends one level per step, so it suits a skin that has none yet; a second call would add them
// all again. The skin's name, cost, gems and bonuses must be set before.
void BaseSkin::GrowAs(const std::vector<SkinGrowth>& growth) {
    std::string folder = "skins/" + name;
    // `tolower` takes no negative values other than EOF, hence the unsigned letter.
    std::ranges::transform(folder, folder.begin(), [](unsigned char letter) { return std::tolower(letter); });
    // Whole percents, and at least 1: of 15 at most, a share of 0.25 is 3.75 and becomes 4, while
    // a share of 0 still gives 1.
    const auto bonus = [](float most, const SkinGrowth& step) { return std::max(std::round(most * step.bonuses), 1.0f); };
    for (const SkinGrowth& step : growth) {
        // The price is rounded to hundreds: 2500 coins at 0.25 are 625, which becomes 600.
        // Anything below 50 becomes 0, so that step takes no coins.
        levelData.push_back({
            .modelTemplate = engine::Resources::Load<engine::Object>(fmt::format("{}-{}", folder, step.look)),
            .zubosToNextLevel = static_cast<int>(std::lround(skinCost * step.price / 100)) * 100,
            .hardToNextLevel = step.takesGems ? gems : 0,
            .speed = bonus(speed, step),
            .size = bonus(size, step),
            .time = bonus(time, step),
            .reward = bonus(reward, step),
            .isHaveAbility = step.isHaveAbility,
            .abilityLevel = step.abilityLevel,
        });
    }
}

// The check for the last level has to come first: it also holds for a skin without levels, for
// which `GetCurrentLevel` would throw.
bool BaseSkin::IsHaveMoneyForUpgrade() const { return !IsMaxLevel() && GetCurrentLevel().PriceOfNext().IsAffordable(); }

// Falls below 0 once the player has more stars than needed.
int BaseSkin::MissingStars() const { return starsToUnlock - money::Stars::global->count(); }

void BaseSkin::NextLevel() {
    if (IsMaxLevel()) return;
    ++level;
    // Counts just on the step that reaches the last level, since further calls return above.
    if (IsMaxLevel()) shell::rateUs->AddRateUsScore(1);
    SkinsDataBase::skinUpgraded(*this);
}

// Looks for the first level that has the ability after one that hasn't: no, no, no, yes, yes gives
// 3. Without such a change, also when level 0 has it already, it is the last level, or 0 if there
// are none.
int BaseSkin::GetEvolveLevelId() const {
    for (int i = 1; i < levelCount(); ++i) {
        if (levelData[i].isHaveAbility && !levelData[i - 1].isHaveAbility) return i;
    }
    return std::max(levelCount() - 1, 0);
}

// With the change at 3, levels 0 to 4 are shown as 1, 2, 3, 1, 2.
int BaseSkin::GetShowedLevel(int ofLevel) const {
    const int evolved = GetEvolveLevelId();
    return ofLevel < evolved ? ofLevel + 1 : ofLevel - evolved + 1;
}

// With five levels and the change at 3, level 1 gives 1 of 2, level 3 gives 0 of 1 and level 4
// gives 1 of 1. A single level counts as full.
BaseSkin::Progress BaseSkin::GetProgress() const {
    const int evolved = GetEvolveLevelId();
    if (levelCount() == 1) return {1, 1};
    if (level < evolved) return {level, evolved - 1};
    return {level - evolved, levelCount() - 1 - evolved};
}

}
