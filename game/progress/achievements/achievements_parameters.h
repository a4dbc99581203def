#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "game/progress/reward.h"

namespace engine {
class AudioClip;
class Sprite;
}

namespace game::progress {

// What a medal counts. AchievementController says when.
enum class AchievementType {
    BeenEatenInRoyalBattle, ClaimDailyReward, ClaimDailyRewardsAmount, ClickInstagram, CollectAdditionalZubosOneTime,
    CompleteEvent, CompleteLocation, CompleteOddityStageOneTry, CompleteTasks, EatAllInTime, EatEnemies,
    EatEnemiesOneGame, LogDaysInARow, OpenLocations, OpenSkinAbility, OpenSkins, ResetProgress, SpendZubos,
    SpinRoulette, UpgradeAllBoostersMaximum, UpgradeBooster, UpgradeBoosterMaximum, UpgradeSkinToMax, UseBoosters,
    UseLastChance, UseSoloAdditionalTime, Wins, WinVioletRewardInRoulette,
};
engine::EnumNames<AchievementType> NamesOf(AchievementType);

// A medal as authored, with a stage for each goal: <Wins id="0" goals="5, 25, 100"/>.
struct Achievement {
    AchievementType type = AchievementType::Wins;
    int id = 0;            // names the saved progress, so it is never used again for another medal of its group
    std::string of;        // the booster, place or skin that it is about; empty: any
    int dayId = 0;         // of the calendar
    float time = 0;        // seconds
    std::vector<int> goals;  // rising
    bool isShowOverProgress = true;  // "12/5" as long as the reward waits

    std::string StageName(int stage) const;  // "Wins_25", for reports and on the games platform
    std::string descriptionTerm() const;     // "Medals/Wins"

    static void Describe(engine::Fields<Achievement>& fields);
};

// What each medal pays for its first stage, its second and so on, and the star that comes with it.
struct AchievementStage {
    engine::Sprite* star = nullptr;
    Reward reward;

    static void Describe(engine::Fields<AchievementStage>& fields);
};

struct AchievementGroup {
    std::string title;  // its name in reports
    std::vector<Achievement> configs;

    static void Describe(engine::Fields<AchievementGroup>& fields);
};

class AchievementsParameters : public engine::Asset {
public:
    static constexpr const char* resource = "AchievementsParameters";
    static void Describe(engine::Fields<AchievementsParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    const AchievementStage& StageOf(const Achievement& achievement, int stage) const;

    std::vector<AchievementGroup> groups;  // each is a tab
    std::vector<AchievementStage> stages;
    AchievementStage onlyStage;  // of medals that have no second one
    engine::AudioClip* soundSlideIn = nullptr;
    engine::AudioClip* soundSlideOut = nullptr;
};

}

// The element's name is what the medal counts.
template<>
class engine::ValueKindFor<game::progress::Achievement> final : public PlainKind<game::progress::Achievement> {
public:
    std::string Expected() const override { return "a medal"; }
    bool Read(const DataValue& from, void* value) const override;
};
