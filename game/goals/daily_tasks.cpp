/*
 * Draws the day's tasks, counts what the player does towards them, and pays for those completed.
 * The list lives in the shared state, while its choice, progress and claims are stored in
 * Preferences by slot. Initialize comes first and restores or draws the list; TryGenerateNewTasks
 * later settles the old day and draws a new one. Count, OnPlayerAte and OnRoundEnd pass events to
 * matching tasks, and a task that reaches its goal goes through OnTaskCompleted onto the stack of
 * untold ones.
 */
#include "game/goals/daily_tasks.h"

#include <algorithm>
#include <numeric>

#include "engine/application/shared_state.h"
#include "engine/localisation/localisation.h"
#include "engine/maths/random.h"
#include "engine/storage/preferences.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/services/analytics_controller.h"
#include "game/shell/run/saved_moment.h"
#include "game/shell/tutorial/tutorial_flow.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::goals {

using engine::Preferences;
using engine::Random;
using std::chrono::days;
using progress::MapsDataBase;
using services::AnalyticsController;
using shell::TutorialFlow;
using shell::TutorialObject;
using skins::SkinsDataBase;
using utilities::types::EnumName;
using enum DailyTaskType;

namespace {

// Players' saves hold these names.
constexpr const char* generatedDay = "_GENERATED_DAILY_TASKS_DATE_TIME";
// Compared with yesterday when the day changes, to decide whether open tasks count as failed.
constexpr const char* lastOpenedDay = "_GENERATED_DAILY_TASKS_LAST_TIME_OPENED_DAILY_TASKS_MENU";
constexpr engine::Preference<int> mainRewardIndex{"_GENERATED_DAILY_TASKS_MAIN_REWARD_INDEX"};
constexpr engine::Preference<bool> isMainRewardClaimed{"_GENERATED_DAILY_TASKS_CLAIMED_MAIN_REWARD"};
// One key without a slot is enough as long as the base lists PlayWithSkin once, since a container
// is drawn at most once a day.
constexpr engine::Preference<int> targetSkin{"Saves_TARGET_SKIN_INDEX_IN_BASE"};
constexpr engine::Preference<int> daysFailed{"_GENERATED_DAILY_TASK_ALL_TASKS_FAILED_COUNT"};

struct SlotKeys {
    std::string claimed, progress, container, variant;
};
// The slot is the task's place in today's list, not its container's place in the base.
// GenerateTasks overwrites all four keys of each slot it fills.
SlotKeys KeysOf(int slot) {
    return {fmt::format("_GENERATED_DAILY_TASKS_CLAIMED_REWARD_TASK_{}", slot), fmt::format("_GENERATED_DAILY_TASK_TASK_PROGRESS_{}", slot),
            fmt::format("_GENERATED_DAILY_TASK_CONTAINER_INDEX_IN_BASE_{}", slot),
            fmt::format("_GENERATED_DAILY_TASK_TASK_INDEX_IN_CONTAINER_{}", slot)};
}

// How often tasks of this kind ended so, in all of the player's days.
int CountOneMore(const char* what, DailyTaskType type) {
    // For "FAILED" and KillCount the key is _GENERATED_DAILY_TASK_FAILED_COUNT_KillCountDailyTask.
    // Renaming a kind would therefore start its count anew.
    const std::string key = fmt::format("_GENERATED_DAILY_TASK_{}_COUNT_{}DailyTask", what, EnumName(type).ToString());
    Preferences::SetInt(key, Preferences::GetInt(key) + 1);
    return Preferences::GetInt(key);
}

days Today() { return engine::DayNumber(engine::Calendar::now()); }
// If no moment is stored, this gives the day of a default DateTime. Callers compare whole days,
// not hours passed.
days LoadDay(const char* key) { return engine::DayNumber(shell::SavedMoment{key}.Get().value_or(engine::DateTime())); }
void SaveDay(const char* key, days day) { shell::SavedMoment{key}.Set(engine::DateTime(day)); }

// The second list holds copies, so a task completed yesterday can still be told of after the first
// list was replaced. It is kept in memory only.
struct State {
    std::vector<DailyTask> tasks;
    std::vector<DailyTask> completed;  // not told yet, and perhaps of yesterday
};
engine::SharedState<State> state;

const DailyTasksBase& Base() { return *engine::Resources::Load<DailyTasksBase>(); }

int LevelsToWin() {
    // A goal of 5 levels isn't offered when only 4 still lack their first task.
    return MapsDataBase::CountLevels([](progress::LevelData& level) { return !level.IsFirstTaskComplete(); });
}

// Full size takes longer than any clock allows.
bool IsAnyLevelWithoutClockOpen() {
    const auto isOpenWithoutClock = [](const progress::LevelData& level) {
        using enum shell::GameModeTypes;
        return level.isOpen && (level.gameModes == Unlimited || level.gameModes == PvPUnlimited);
    };
    return MapsDataBase::CountLevels(isOpenWithoutClock) > 0;
}

// What can't be done today isn't asked for.
bool CanChoose(DailyTaskType type, const DailyTaskData& task) {
    // Only CompleteLevelsCount looks at the goal. For the other kinds either all variants can be
    // chosen or none.
    switch (type) {
    case CompleteLevelsCount: return LevelsToWin() >= task.goal;
    case SpinRouletteCount: return TutorialFlow::IsActiveObject(TutorialObject::MainMenuRouletteButton);
    case UseBoostersCount:
    case UseSuperBoostersCount: return TutorialFlow::IsActiveObject(TutorialObject::MainMenuBoostersButton);
    case PlayWithSkin:
        return TutorialFlow::IsActiveObject(TutorialObject::MainMenuSkinsButton) && SkinsDataBase::LoadFromResources().GetOpenedCount() > 1;
    case ReachMaxSizeCount: return IsAnyLevelWithoutClockOpen();
    case PlayEvent:
    case CompleteEventLevelsCount: return TutorialFlow::IsActiveObject(TutorialObject::EventPopUp);
    default: return true;
    }
}

// Gives places in container.tasks, not the tasks themselves, because the place is what gets saved.
std::vector<int> ChoosableVariants(const DailyTaskContainer& container) {
    std::vector<int> variants;
    for (int i = 0; i < static_cast<int>(container.tasks.size()); ++i) {
        if (CanChoose(container.type, container.tasks[i])) variants.push_back(i);
    }
    return variants;
}

int DrawSkin() {
    const SkinsDataBase& skins = SkinsDataBase::LoadFromResources();
    std::vector<int> opened;
    for (int i = 0; i < static_cast<int>(skins.data.size()); ++i) {
        if (skins.IsOpened(i)) opened.push_back(i);
    }
    return opened.empty() ? 0 : Random::Pick(opened);
}

// The places of all kinds that may be drawn today. They are looked at from the last to the first: one that excludes another
// gives way as long as that is in the list.
std::vector<int> AvailableContainers() {
    const std::vector<DailyTaskContainer>& containers = Base().containers;
    std::vector<int> available(containers.size());
    std::iota(available.begin(), available.end(), 0);
    // If kinds 0 and 1 exclude each other, 1 is looked at first, finds 0 in the list and is
    // erased. When 0 is looked at, 1 is gone, so 0 stays. The earlier place wins, and the order in
    // the data matters.
    for (int index = static_cast<int>(containers.size()) - 1; index >= 0; --index) {
        const std::vector<DailyTaskType>& excluded = containers[index].excludedTasks;
        const auto isExcluded = [&](int other) { return std::ranges::find(excluded, containers[other].type) != excluded.end(); };
        const bool givesWay = std::ranges::any_of(available, isExcluded);
        if (givesWay || ChoosableVariants(containers[index]).empty()) std::erase(available, index);
    }
    return available;
}

// Overwrites the old day's progress and claims, so whatever still needs them must be done before.
std::vector<DailyTask> GenerateTasks() {
    std::vector<DailyTask> tasks;
    std::vector<int> available = AvailableContainers();
    Random::Shuffle(available);
    // Cutting a shuffled list draws without repeats: of 7 available kinds the first 3 remain. With
    // fewer kinds than tasksCount the day's list is shorter.
    if (static_cast<int>(available.size()) > Base().tasksCount) available.resize(Base().tasksCount);
    for (const int index : available) {
        const int slot = static_cast<int>(tasks.size());
        const DailyTaskContainer& container = Base().containers[index];
        // Not empty, as AvailableContainers has dropped the containers without a choosable
        // variant.
        const std::vector<int> variants = ChoosableVariants(container);
        const int variant = Random::Pick(variants), skin = container.type == PlayWithSkin ? DrawSkin() : 0;
        tasks.emplace_back(slot, container, variant, 0, skin);
        if (container.type == PlayWithSkin) targetSkin.Set(skin);
        const SlotKeys keys = KeysOf(slot);
        // The place in the base is saved, so inserting or reordering containers would turn stored
        // tasks into others.
        Preferences::SetInt(keys.container, index);
        Preferences::SetInt(keys.variant, variant);
        Preferences::SetInt(keys.progress, 0);
        Preferences::SetBool(keys.claimed, false);
    }
    isMainRewardClaimed.Set(false);
    mainRewardIndex.Set(Random::Int(0, static_cast<int>(Base().bonusesForCompletingAllTasks.size())));
    SaveDay(generatedDay, Today());
    return tasks;
}

// None if what is stored doesn't fit the data: the day then gets new ones.
std::vector<DailyTask> LoadTasks() {
    // One slot that doesn't fit drops the whole list, as the return is empty and not what was read
    // so far.
    std::vector<DailyTask> tasks;
    for (int slot = 0; slot < Base().tasksCount; ++slot) {
        const SlotKeys keys = KeysOf(slot);
        const int index = Preferences::GetInt(keys.container), variant = Preferences::GetInt(keys.variant);
        if (index < 0 || index >= static_cast<int>(Base().containers.size())) return {};
        const DailyTaskContainer& container = Base().containers[index];
        if (variant < 0 || variant >= static_cast<int>(container.tasks.size())) return {};
        const int skin = container.type == PlayWithSkin ? targetSkin.Get() : 0;
        // The skin to play with must still be open.
        if (!SkinsDataBase::LoadFromResources().IsOpened(skin)) return {};
        // A negative stored progress becomes 0. One above the goal stays and counts as completed.
        tasks.emplace_back(slot, container, variant, std::max(Preferences::GetInt(keys.progress), 0), skin);
    }
    return tasks;
}

void OnTaskFailed(const DailyTask& task) {
    const int count = CountOneMore("FAILED", task.type());
    // The name is sent in English whatever language the player uses, so the same task has one name
    // in the analytics.
    AnalyticsController::Send("DailyFailed", engine::Localisation::TranslateTo("en", task.nameTerm()), std::int64_t{count});
}
void OnAllTasksFailed() { daysFailed.Set(daysFailed.Get() + 1); }

// With one of three tasks completed, two are reported as failed and daysFailed stays. It grows
// only if none was completed. The check for an empty list is needed because none_of is true for
// one.
void ReportFailed(const std::vector<DailyTask>& tasks) {
    for (const DailyTask& task : tasks) {
        if (!task.IsCompleted()) OnTaskFailed(task);
    }
    if (!tasks.empty() && std::ranges::none_of(tasks, &DailyTask::IsCompleted)) OnAllTasksFailed();
}

}

// Keeps the container's address, so it must be an element of the loaded base and not a temporary.
// The progress key is built once here instead of at each step.
DailyTask::DailyTask(int slot, const DailyTaskContainer& container, int variant, int progress, int skin)
    : container(&container), variant(variant), _slot(slot), _currentProgress(progress), _skin(skin), progressKey(KeysOf(slot).progress) {}

std::string DailyTask::GetSecondParamValue() const {
    return engine::Localisation::Translate(SkinsDataBase::LoadFromResources().data.at(_skin).GetSkinNameTerm());
}

// Goes one step at a time and stops at the goal, so OnTaskCompleted runs once for a task. With a
// goal of 3, the step from 2 to 3 is stored first and then announced. Callers are walking
// state->tasks meanwhile, so whoever listens to the end must not replace that list.
void DailyTask::TryIncreaseProgress() {
    if (IsCompleted()) return;
    ++_currentProgress;
    Preferences::SetInt(progressKey, _currentProgress);
    if (IsCompleted()) engine::Guarded("A daily task's end", [this] { DailyTasks::OnTaskCompleted(*this); });
}

void DailyTasks::Initialize() {
    // Yesterday's tasks are loaded as they are. Replacing them is left to TryGenerateNewTasks,
    // which still has to report and pay for them.
    if (Preferences::Has(generatedDay)) state->tasks = LoadTasks();
    if (state->tasks.empty()) state->tasks = GenerateTasks();
    // Ten days ago is not yesterday, so a player who never opened the menu isn't counted as having
    // failed.
    if (!Preferences::Has(lastOpenedDay)) SaveDay(lastOpenedDay, Today() - days(10));
}

void DailyTasks::TryGenerateNewTasks() {
    // Any other day brings new tasks, also an earlier one after the clock was set back.
    if (LoadDay(generatedDay) == Today()) return;
    // A list seen on Monday is reported if the change is noticed on Tuesday, but not if it is
    // noticed on Wednesday. This and HandOutRewards must come before GenerateTasks, which clears
    // the progress and the claims they read.
    if (LoadDay(lastOpenedDay) == Today() - days(1)) ReportFailed(state->tasks);
    HandOutRewards();
    state->tasks = GenerateTasks();
}

// Collects what is completed but unclaimed: three completed tasks with nothing taken give four
// bonuses, the main one included. It sets no claim flags itself and relies on GenerateTasks
// following, or a second call would hand out the same again.
void DailyTasks::HandOutRewards() {
    rewards::Bonuses waiting;
    for (const DailyTask& task : state->tasks) {
        if (task.IsCompleted() && !IsClaimedReward(task)) waiting.push_back(rewards::BonusOf(task.completeBonus()));
    }
    if (!state->tasks.empty() && IsAllCompleted() && !IsClaimedMainReward()) waiting.push_back(rewards::BonusOf(GetBonusForCompletingAllTasks()));
    rewards::PaidReward::HandOver(std::move(waiting));
}

const std::vector<DailyTask>& DailyTasks::dailyTasks() { return state->tasks; }

void DailyTasks::Count(DailyTaskType type) {
    for (DailyTask& task : state->tasks) {
        if (task.type() != type) continue;
        task.TryIncreaseProgress();
        // Stored to disk at once, unlike in OnPlayerAte, whose steps come with every bite and wait
        // for the flush in OnRoundEnd.
        Preferences::Flush();
    }
}

void DailyTasks::OnPlayerAte(const progress::ObjectType& thing) {
    for (DailyTask& task : state->tasks) {
        if (task.type() == AbsorbFoodCount && thing.IsOfKind(task.data().things)) task.TryIncreaseProgress();
    }
}

void DailyTasks::OnRoundEnd(int skin) {
    for (DailyTask& task : state->tasks) {
        // Both are places in the skins' base. A round with another skin doesn't count.
        if (task.type() == PlayWithSkin && task.skin() == skin) task.TryIncreaseProgress();
    }
    // Runs even if no skin task matched, because the progress of bites is waiting to be written.
    Preferences::Flush();
}

void DailyTasks::OnTaskCompleted(const DailyTask& task) {
    const int count = CountOneMore("COMPLETED", task.type());
    AnalyticsController::Send("DailyDone", engine::Localisation::TranslateTo("en", task.nameTerm()), std::int64_t{count});
    // Must be on the stack before the event, as a listener may take it from there at once.
    state->completed.push_back(task);
    onTaskAddedToStack();
    progress::AchievementController::changed();
    // This task's progress was raised before the call, so it is included, and the last one of the
    // day gets past this line.
    if (!IsAllCompleted()) return;
    AnalyticsController::Send("ThreeDailyDone", "DoneAndFailedAllTasks",
                              fmt::format("Done - {}, Failed - {}", CountOneMore("ALL_TASKS_COMPLETED", task.type()), daysFailed.Get()));
}

bool DailyTasks::HasCompletedTasks() { return std::ranges::any_of(state->tasks, &DailyTask::IsCompleted); }
// True for an empty list, hence the separate check for one in HandOutRewards and
// HasAvailableRewards.
bool DailyTasks::IsAllCompleted() { return std::ranges::all_of(state->tasks, &DailyTask::IsCompleted); }

bool DailyTasks::HasAvailableRewards() {
    const bool isAnyWaiting = std::ranges::any_of(state->tasks, [](const DailyTask& task) { return task.IsCompleted() && !IsClaimedReward(task); });
    return isAnyWaiting || (!state->tasks.empty() && IsAllCompleted() && !IsClaimedMainReward());
}

// Claims are stored by slot and not in the task, so a copy of yesterday's task would be answered
// with today's claim.
bool DailyTasks::IsClaimedReward(const DailyTask& task) { return Preferences::GetBool(KeysOf(task.slot()).claimed); }
bool DailyTasks::IsClaimedMainReward() { return isMainRewardClaimed.Get(); }

const progress::Reward& DailyTasks::GetBonusForCompletingAllTasks() {
    const auto& all = Base().bonusesForCompletingAllTasks;
    // A stored index of 5 with 3 rewards gives the last one, place 2. The list needs at least one
    // entry.
    return all.at(std::clamp(mainRewardIndex.Get(), 0, static_cast<int>(all.size()) - 1));
}

void DailyTasks::ClaimReward(int slot) {
    // A task's slot is also its place in the list, as both GenerateTasks and LoadTasks number them
    // in order.
    const DailyTask& task = state->tasks.at(slot);
    if (!task.IsCompleted() || IsClaimedReward(task)) return;
    // Marked before it is paid, so a second call during the payment gives nothing.
    Preferences::SetBool(KeysOf(slot).claimed, true);
    rewards::BonusOf(task.completeBonus())->ClaimPaid();
    progress::AchievementController::changed();
}

// It may be a gift, whose pop-up stays open while the day changes.
void DailyTasks::ClaimMainReward() {
    if (!IsAllCompleted() || IsClaimedMainReward()) return;
    // Marked first, so that HandOutRewards doesn't give it again if the day changes meanwhile, and
    // so that the mark can't land on the next day's reward.
    isMainRewardClaimed.Set(true);
    rewards::BonusOf(GetBonusForCompletingAllTasks())->ClaimPaid();
    progress::AchievementController::changed();
}

void DailyTasks::SaveLastTimeOpenedDailyTasksMenu() { SaveDay(lastOpenedDay, Today()); }
// Only moves the stamp. The tasks change at the next TryGenerateNewTasks.
void DailyTasks::NextDayTestTools() { SaveDay(generatedDay, Today() - days(1)); }

std::optional<DailyTask> DailyTasks::TryGetNextDailyTask() {
    if (state->completed.empty()) return {};
    // Copied out before pop_back destroys the element.
    const DailyTask last = state->completed.back();
    state->completed.pop_back();
    return last;
}

}
