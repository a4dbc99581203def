/*
 * Tells the data loader how medals, groups and stages are written, and checks what field ranges
 * alone can't express. A medal's type comes from its element's name, in Read at the end, and its
 * other fields through Describe. From that type StageName and descriptionTerm build the names for
 * reports and texts, while StageOf finds what a stage pays.
 */
#include "game/progress/achievements/achievements_parameters.h"

#include <algorithm>
#include <set>

#include "engine/interface/sprite.h"
#include "engine/localisation/localisation.h"
#include "engine/sound/audio_clip.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

// The names must stand in the order of the enum, because a name's position is cast to its value.
// The assertion notices a missing or surplus name, but not two that are swapped.
engine::EnumNames<AchievementType> NamesOf(AchievementType) {
    static constexpr std::string_view names[] = {
        "BeenEatenInRoyalBattle", "ClaimDailyReward", "ClaimDailyRewardsAmount", "ClickInstagram", "CollectAdditionalZubosOneTime",
        "CompleteEvent", "CompleteLocation", "CompleteOddityStageOneTry", "CompleteTasks", "EatAllInTime", "EatEnemies",
        "EatEnemiesOneGame", "LogDaysInARow", "OpenLocations", "OpenSkinAbility", "OpenSkins", "ResetProgress", "SpendZubos",
        "SpinRoulette", "UpgradeAllBoostersMaximum", "UpgradeBooster", "UpgradeBoosterMaximum", "UpgradeSkinToMax", "UseBoosters",
        "UseLastChance", "UseSoloAdditionalTime", "Wins", "WinVioletRewardInRoulette",
    };
    static_assert(std::size(names) == static_cast<int>(AchievementType::WinVioletRewardInRoulette) + 1);
    engine::EnumNames<AchievementType> all;
    for (std::size_t i = 0; i < std::size(names); ++i) all.emplace_back(names[i], static_cast<AchievementType>(i));
    return all;
}

// The name ends in the goal, not the stage number, so changing a goal also changes the name that
// is reported. Stage 0 of Wins with goals 5, 25 is Wins_5; a UseBoosters medal without a booster
// gives UseBoosters_Any_5. A stage without a goal throws.
std::string Achievement::StageName(int stage) const {
    std::string name = utilities::types::EnumName(type).ToString();
    using enum AchievementType;
    const bool isOfBooster = type == UpgradeBooster || type == UpgradeBoosterMaximum || type == UseBoosters;
    if (!of.empty() || isOfBooster) name += "_" + (of.empty() ? "Any" : of);
    std::ranges::replace(name, ' ', '_');
    return fmt::format("{}_{}", name, goals.at(stage));
}

std::string Achievement::descriptionTerm() const { return "Medals/" + utilities::types::EnumName(type).ToString(); }

void Achievement::Describe(engine::Fields<Achievement>& fields) {
    fields("id", &Achievement::id).Range(0, 10000).Required();
    // Goals start at 1 because GetWeight divides by one, and a goal of 0 would be reached before
    // any play.
    fields("goals", &Achievement::goals).Range(1, 1'000'000'000).Required();
    fields("of", &Achievement::of);
    fields("dayId", &Achievement::dayId).Range(0, 1000);
    fields("time", &Achievement::time).Range(0, 3600);
    fields("isShowOverProgress", &Achievement::isShowOverProgress);
}

void AchievementStage::Describe(engine::Fields<AchievementStage>& fields) {
    fields("star", &AchievementStage::star).Required();
    fields("reward", &AchievementStage::reward);
}

void AchievementGroup::Describe(engine::Fields<AchievementGroup>& fields) {
    fields("title", &AchievementGroup::title).Required();
    fields("", &AchievementGroup::configs);
}

void AchievementsParameters::Describe(engine::Fields<AchievementsParameters>& fields) {
    fields("groups", &AchievementsParameters::groups).Required();
    fields("stages", &AchievementsParameters::stages).Required();
    fields("onlyStage", &AchievementsParameters::onlyStage);
    fields("soundSlideIn", &AchievementsParameters::soundSlideIn);
    fields("soundSlideOut", &AchievementsParameters::soundSlideOut);
}

void AchievementsParameters::Validate(std::vector<std::string>& problems) const {
    for (const AchievementGroup& group : groups) {
        std::set<int> ids;
        for (const Achievement& each : group.configs) {
            const std::string name = fmt::format("{}: medal {}", At(fmt::format("groups/*[@title='{}']/*[@id={}]", group.title, each.id)), each.id);
            // Ids need to differ only within a group, since the group's position is part of the
            // saved key too.
            if (!ids.insert(each.id).second) problems.push_back(fmt::format("{}: two medals would share one saved progress", name));
            // With less_equal, equal neighbours fail as well, so 5, 5 is reported and each goal
            // gives its own StageName. The limit on their number keeps StageOf within stages.
            if (each.goals.empty() || each.goals.size() > stages.size() || !std::ranges::is_sorted(each.goals, std::less_equal())) {
                problems.push_back(fmt::format("{}: one to {} goals are needed, rising", name, stages.size()));
            }
            if (!engine::Localisation::HasTerm("en", each.descriptionTerm())) {
                problems.push_back(fmt::format("{}: no text {}", name, each.descriptionTerm()));
            }
        }
    }
}

// Medals with one goal are paid from onlyStage, whatever stage is passed. With goals 5, 25, stage
// 0 pays the first entry of stages.
const AchievementStage& AchievementsParameters::StageOf(const Achievement& achievement, int stage) const {
    return achievement.goals.size() == 1 ? onlyStage : stages.at(stage);
}

}

bool engine::ValueKindFor<game::progress::Achievement>::Read(const DataValue& from, void* value) const {
    using game::progress::AchievementType;
    const auto type = from.IsElement() ? utilities::types::ValueNamed<AchievementType>(from.Element().name()) : std::nullopt;
    // Anything but an element named after a type is refused before the medal is touched.
    if (!type) return false;
    auto& medal = *static_cast<game::progress::Achievement*>(value);
    // The type isn't among the described fields, so it has to be set here.
    medal.type = *type;
    DescriptionOf<game::progress::Achievement>().Read(from, &medal);
    return true;
}
