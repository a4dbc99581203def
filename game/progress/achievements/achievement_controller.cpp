/*
 * Turns game events into medal progress. An event names an AchievementType and a value, and
 * ForEach passes that value to the medals of this type which also meet a condition. Add sums up
 * and Raise keeps the best so far; both end in ReportStages, which submits newly reached stages
 * and fires changed. All of this works on one shared Medals, built from the loaded
 * AchievementsParameters, and TakeReward pays its reached stages one at a time.
 */
#include "game/progress/achievements/achievement_controller.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/stats_service.h"
#include "game/shell/names/booster_type.h"
#include "game/shell/names/gpgs_controller.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using shell::BoosterType;
using utilities::types::EnumName;
using enum AchievementType;

namespace {

// Holds one AchievementProgress for each authored medal, nested as in base.groups. Each progress
// points to its Achievement inside base, so the asset has to stay loaded and its lists unchanged
// as long as this lives.
struct Medals {
    Medals() {
        for (int id = 0; const AchievementGroup& group : base.groups) {
            std::vector<AchievementProgress>& progresses = groups.emplace_back();
            // The group's position becomes part of the key under which the progress is saved, so
            // moving a group in the data would attach its medals to other saves.
            for (const Achievement& each : group.configs) progresses.emplace_back(each, id);
            ++id;
        }
    }

    const AchievementsParameters& base = *engine::Resources::Load<AchievementsParameters>();
    std::vector<std::vector<AchievementProgress>> groups;
};
engine::SharedState<Medals> medals;

// Must run after the progress has changed, because it counts back from the last completed stage.
// With goals 5, 25, 100 and a jump from 3 to 30, newStages is 2 and last is 1, so stages 0 and 1
// are submitted. With newStages at 0 the loop starts past last and submits nothing.
void ReportStages(const AchievementProgress& progress, int newStages) {
    const int last = progress.GetLastCompletedStageId();
    for (int stage = last - newStages + 1; stage <= last; ++stage) {
        shell::GPGSController::SubmitAchievement(progress.data().StageName(stage));
    }
    if (newStages > 0) AchievementController::changed();
}

// The change is a plain function pointer, so the lambdas given for it can't capture anything;
// value carries the amount to them. The condition is a template parameter and may capture.
template<class Condition>
void ForEach(AchievementType type, Condition isMeant, void (*change)(AchievementProgress&, int), int value) {
    for (std::vector<AchievementProgress>& group : medals->groups) {
        for (AchievementProgress& each : group) {
            if (each.data().type == type && isMeant(each.data())) change(each, value);
        }
    }
}

bool IsAny(const Achievement&) { return true; }

// The platform counts steps, whatever their size.
void SendIncrementAchievement(const AchievementProgress& progress) {
    // Each stage is an achievement of its own on the platform, so one event moves all of them on,
    // not just the next.
    for (int stage = 0; stage < static_cast<int>(progress.data().goals.size()); ++stage) {
        shell::GPGSController::IncrementAchievement(progress.data().StageName(stage));
    }
}

// The default template argument is needed because Condition can't be deduced from a default
// function argument.
template<class Condition = bool (*)(const Achievement&)>
void Add(AchievementType type, int amount = 1, Condition isMeant = &IsAny) {
    ForEach(type, isMeant, [](AchievementProgress& progress, int value) {
        const int newStages = progress.AddProgress(value);
        SendIncrementAchievement(progress);
        ReportStages(progress, newStages);
    }, amount);
}

// A value no higher than the stored one makes RaiseTo return 0, so repeating a check neither
// submits nor fires changed. Unlike Add, this sends no increments.
template<class Condition = bool (*)(const Achievement&)>
void Raise(AchievementType type, int best, Condition isMeant = &IsAny) {
    ForEach(type, isMeant, [](AchievementProgress& progress, int value) { ReportStages(progress, progress.RaiseTo(value)); }, best);
}

// Captures only a view, so the text behind name has to live until Add or Raise returns.
auto IsOf(std::string_view name) {
    return [name](const Achievement& medal) { return medal.of.empty() || medal.of == name; };
}

}

void AchievementController::OnWin() { Add(Wins); }
void AchievementController::OnEatEnemy(int amount) { Add(EatEnemies, amount); }
void AchievementController::OnEatEnemiesInGame(int amount) { Raise(EatEnemiesOneGame, amount); }
void AchievementController::OnFinishCollectingAdditionalZubos(int amount) { Raise(CollectAdditionalZubosOneTime, amount); }
// The limit is inclusive: with a time of 60, 60 seconds count and 61 don't. One fast round adds to
// every medal whose limit it meets.
void AchievementController::OnEatAll(int seconds) {
    Add(EatAllInTime, 1, [seconds](const Achievement& medal) { return static_cast<float>(seconds) <= medal.time; });
}
void AchievementController::OnUseLastChance() { Add(UseLastChance); }
void AchievementController::OnUseSoloAdditionalTime() { Add(UseSoloAdditionalTime); }
void AchievementController::OnBeenEatenInRoyalBattle() { Add(BeenEatenInRoyalBattle); }

void AchievementController::OnTaskComplete() { Add(CompleteTasks); }
void AchievementController::OnResetProgress() { Add(ResetProgress); }
void AchievementController::OnCompleteLocation(std::string_view name) { Add(CompleteLocation, 1, IsOf(name)); }
void AchievementController::CheckOpenedLocations(int count) { Raise(OpenLocations, count); }

void AchievementController::CheckOpenedSkins(int count) { Raise(OpenSkins, count); }
void AchievementController::CheckOpenedAbilities(int count) { Raise(OpenSkinAbility, count); }
// Raises to 1 instead of adding 1, so checking the same skin again changes nothing.
void AchievementController::CheckSkinsUpgrades(std::string_view name) { Raise(UpgradeSkinToMax, 1, IsOf(name)); }
// The temporary string lives until the end of the whole statement, which is long enough for the
// view that IsOf keeps.
void AchievementController::OnUseBooster(BoosterType booster, int amount) { Add(UseBoosters, amount, IsOf(EnumName(booster).ToString())); }
// One upgrade can count for three types: any upgrade, one to the maximum, and the one that
// completes them all.
void AchievementController::OnUpgradeBooster(BoosterType booster, bool isMaximum, bool isAllMaximum) {
    const std::string name = EnumName(booster).ToString();
    Add(UpgradeBooster, 1, IsOf(name));
    if (isMaximum) Add(UpgradeBoosterMaximum, 1, IsOf(name));
    if (isAllMaximum) Add(UpgradeAllBoostersMaximum);
}

void AchievementController::OnSpendZubos(int amount) { Add(SpendZubos, amount); }
void AchievementController::OnRouletteSpin() { Add(SpinRoulette); }
void AchievementController::OnWinVioletRewardInRoulette() { Add(WinVioletRewardInRoulette); }
void AchievementController::OnDaysLoggedInARow(int days) { Raise(LogDaysInARow, days); }
void AchievementController::OnClaimDailyReward(int day) {
    Add(ClaimDailyRewardsAmount);
    Add(ClaimDailyReward, 1, [day](const Achievement& medal) { return medal.dayId == day; });
}
void AchievementController::OnCompleteEvent() { Add(CompleteEvent); }
void AchievementController::OnCompleteOddityStageOneTry() { Add(CompleteOddityStageOneTry); }
void AchievementController::OnClickInstagram() { Add(ClickInstagram); }

// Gives the shared list itself, so a progress taken from it and passed to TakeReward is the one
// that counts. An id out of range throws.
std::vector<AchievementProgress>& AchievementController::GetProgresses(int groupId) { return medals->groups.at(groupId); }
int AchievementController::groupsCount() { return static_cast<int>(medals->groups.size()); }

bool AchievementController::GetIsAnyRewardAvailable() {
    for (int group = 0; group < groupsCount(); ++group) {
        if (GetIsGroupRewardAvailable(group)) return true;
    }
    return false;
}

bool AchievementController::GetIsGroupRewardAvailable(int groupId) {
    return std::ranges::any_of(GetProgresses(groupId), &AchievementProgress::IsRewardAvailable);
}

// Pays the earliest unclaimed stage only. With stages 0 to 2 reached and one claimed, it pays
// stage 1, and the next call pays stage 2.
std::optional<Reward> AchievementController::TakeReward(AchievementProgress& progress) {
    if (!progress.IsRewardAvailable()) return {};
    // Read before OnRewardClaimed, which moves the count on to the following stage.
    const int stage = progress.rewardsClaimed();
    const std::string name = progress.data().StageName(stage);
    progress.OnRewardClaimed();
    std::string withoutLines = name;
    // Leaves a single underscore in the report, between day and medal: Wins_25 on day 3 is sent as
    // Day-3_Wins-25.
    std::ranges::replace(withoutLines, '_', '-');
    services::AnalyticsController::Send("Achievements", "Day_Achievement",
                                        fmt::format("Day-{}_{}", services::UserStats::daysOfPlay(), withoutLines));
    services::AnalyticsTutorial::Send("Achievements_collect_tutorial", "Use", name);
    changed();
    return medals->base.StageOf(progress.data(), stage).reward;
}

}
