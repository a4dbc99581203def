/*
 * Fills the lines that show tasks and their rewards, either from a level in MapsDataBase or from a
 * TutorialTask that the line keeps itself. The static Show methods hand the data out to the lines,
 * and SetRewardState then picks what each line offers: claiming, a film, or neither. Claiming goes
 * through TakeReward, which hides from the rest where the task comes from. PregameHeaderInfo does
 * the same for the headers, of which one is visible at a time.
 */
#include "game/rounds/display/task_info_tab.h"

#include <utility>

#include <fmt/format.h>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/unlocks/opened_content_stack.h"
#include "game/rounds/display/task_picture.h"
#include "game/rounds/display/task_progress_bar.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/tasks/task_checkers.h"
#include "game/services/analytics_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using progress::MapsDataBase;
using progress::TaskData;

namespace {

// How far the story has come, counted in levels.
int CalculateGlobalPlayerPosition() {
    using progress::MapNavigationPrefs;
    // Counts each map with the length of map 0. If that has 15 levels, level 4 on map 2 gives 4 +
    // 2 * 15 = 34.
    return MapNavigationPrefs::LoadLastPlayerLevel() + MapNavigationPrefs::LoadLastPlayerMap() * MapsDataBase::GetMap(0).levelsCount();
}

void SendDoChangeTask(int map, int slot) {
    const services::AnalyticsController::Parameter parameters[] = {
        {"Id", std::int64_t(slot)},
        {"Location", utilities::types::EnumName(MapsDataBase::GetMap(map).locationType).ToString()},
        {"GlobalPlayerPosition", std::int64_t(CalculateGlobalPlayerPosition())}};
    services::AnalyticsController::Send("DoChangeTask", parameters);
}

}

void TaskInfoTab::Describe(engine::Fields<TaskInfoTab>& fields) {
    fields("taskText", &TaskInfoTab::_taskText).Required();
    fields("picture", &TaskInfoTab::picture).Required();
    fields("progressBar", &TaskInfoTab::_progressBar).Required();
    fields("starActive", &TaskInfoTab::_starActive).Required();
    fields("lost", &TaskInfoTab::lost).Required();
    fields("simpleState", &TaskInfoTab::_simpleState).Required();
    fields("claimRewardButton", &TaskInfoTab::_claimRewardButton).Required();
    fields("rewardClaimedState", &TaskInfoTab::_rewardClaimedState).Required();
    fields("rewardsText", &TaskInfoTab::_rewardsText);
    fields("rewardIcons", &TaskInfoTab::rewardIcons);
    fields("completeTaskOffer", &TaskInfoTab::completeTaskOffer);
    fields("completeTaskButton", &TaskInfoTab::completeTaskButton);
    fields("lockedState", &TaskInfoTab::lockedState).Required();
}

void TaskInfoTab::OnStarted() {
    _claimRewardButton->clicked.Add(this, &TaskInfoTab::ClaimReward);
    if (completeTaskButton) completeTaskButton->clicked.Add(this, &TaskInfoTab::DoChangeTask);
}

void TaskInfoTab::ShowLevel(const std::vector<engine::Ref<TaskInfoTab>>& lines, int map, int level, bool showsProgress) {
    for (int slot = 0; slot < static_cast<int>(lines.size()); ++slot) {
        lines[slot]->SetTaskData(map, level, slot, showsProgress);
    }
}

// With three lines and two tasks the third line is locked; tasks beyond the last line are dropped.
// The tasks are taken by value so that each can be moved into its line.
void TaskInfoTab::ShowTutorial(const std::vector<engine::Ref<TaskInfoTab>>& lines, std::vector<TutorialTask> tasks) {
    for (std::size_t i = 0; i < lines.size(); ++i) {
        if (i < tasks.size()) lines[i]->SetTutorialTaskData(std::move(tasks[i]));
        else lines[i]->ToLockedTutorialState();
    }
}

// Looked up anew at each call, so no pointer is kept between them. The result is null for a slot
// without a task, which SetTaskData checks before anything else uses it.
TaskData* TaskInfoTab::Task() const { return MapsDataBase::GetMap(map).GetLevel(level).GetActiveTask(slot); }

void TaskInfoTab::SetTaskData(int newMap, int newLevel, int newSlot, bool showsProgress) {
    map = newMap;
    level = newLevel;
    slot = newSlot;
    // A line can be used again after the tutorial. Were the old task left here, TakeReward would
    // pay out that one and not the level's.
    tutorialTask.reset();
    // Has to come before the SetActive below: it makes this object active, which would bring back
    // a line that was hidden for lack of a task.
    ToOpenState();
    const TaskData* const task = Task();
    object.SetActive(task);
    if (!task) return;
    progress::TaskNameConnector::ChangeTaskName(*task, *_taskText);
    picture->Show(*task, map);
    const bool isLost = showsProgress && TaskCheckers::GetStatus(*task) == TaskStatus::Failed;
    const bool hasBar = showsProgress && progress::IsTaskHaveProgress(task->taskType);
    if (hasBar) _progressBar->Show(*task, TaskCheckers::LacksFirstPlace(*task));
    else _progressBar->Hide();
    lost->SetActive(isLost);
    ShowReward(task->reward);
    // Dereferences Task(), so it may only run after the null check above.
    SetRewardState();
}

void TaskInfoTab::SetTutorialTaskData(TutorialTask task) {
    ToOpenState();
    _taskText->SetTerm(task.term);
    _taskText->SetParameter("$", std::to_string(task.parameter));
    picture->Hide();
    _progressBar->Hide();
    lost->SetActive(false);
    ShowReward(task.reward);
    // The last argument is false because a film can only complete a task of a level.
    SetRewardState(task.isCompleted, task.isRewardGot, false);
    // Moved at the very end, since the lines above still read from it.
    tutorialTask = std::move(task);
}

// Either this object or its locked twin is active, never both. The twin is made at the first
// locking and from then on only switched on and off. A line that was never locked has none.
void TaskInfoTab::ShowLocked(bool isLocked) {
    if (isLocked && !locked) {
        locked = &Instantiate(*lockedState, object.Parent());
        // The twin takes over index, anchors, pivot and offsets, so it fills the same spot among
        // the siblings and the other lines don't move.
        locked->SetIndex(object.Index());
        const auto& own = *object.Get<engine::Rectangle>();
        auto& place = *locked->Get<engine::Rectangle>();
        place.SetAnchors(own.AnchorMin(), own.AnchorMax());
        place.SetPivot(own.Pivot());
        place.SetOffsets(own.OffsetMin(), own.OffsetMax());
    }
    if (locked) locked->SetActive(isLocked);
    object.SetActive(!isLocked);
}

// A booster that isn't open yet shows the one that is given in its place.
void TaskInfoTab::ShowReward(const progress::Reward& reward) {
    const rewards::BonusLook look = rewards::BonusOf(reward)->GetLook();
    // "x3" becomes "3", while "50" stays as it is.
    const std::string count = look.amount.starts_with('x') ? look.amount.substr(1) : look.amount;  // the line is short
    for (const engine::Ref<engine::Text>& text : _rewardsText) text->SetText(count);
    for (const engine::Ref<engine::Image>& icon : rewardIcons) icon->SetSprite(look.icon);
}

void TaskInfoTab::SetRewardState() {
    const TaskData& task = *Task();
    // The film is on offer once the level has at least one star.
    SetRewardState(task.isCompleted, task.isRewardGot, MapsDataBase::GetMap(map).GetLevel(level).StarsCount() > 0);
}

// Exactly one state comes out. A reward already taken shows the claimed state; completed but not
// taken, the claim button; still open with a film on offer, the offer; anything else, the simple
// state. The star shows in the first two.
void TaskInfoTab::SetRewardState(bool isCompleted, bool isRewardGot, bool isFilmOffered) {
    const bool isWaiting = isCompleted && !isRewardGot;
    _starActive->SetActive(isRewardGot || isCompleted);
    _rewardClaimedState->SetActive(isRewardGot);
    _claimRewardButton->object.SetActive(isWaiting);
    // A line without an offer object can't offer, so an open task falls back to the simple state
    // there.
    const bool isOffered = completeTaskOffer && !isCompleted && isFilmOffered;
    if (completeTaskOffer) completeTaskOffer->SetActive(isOffered);
    _simpleState->SetActive(!isRewardGot && !isWaiting && !isOffered);
}

// Gives a reward out once and nothing after that. For a level's task the level itself decides; for
// the tutorial the flag in tutorialTask does.
std::optional<progress::Reward> TaskInfoTab::TakeReward() {
    if (!tutorialTask) return MapsDataBase::GetMap(map).GetLevel(level).TakeReward(slot);
    // The order matters: an incomplete task returns before exchange runs, so its flag stays false.
    // For a completed one exchange sets the flag and returns the old value, so a second call finds
    // true and gets nothing.
    if (!tutorialTask->isCompleted || std::exchange(tutorialTask->isRewardGot, true)) return {};
    // Must be set for a completed task with an open reward, as calling an empty std::function
    // throws.
    tutorialTask->saveRewardGot();
    return tutorialTask->reward;
}

void TaskInfoTab::ClaimReward() {
    const std::optional<progress::Reward> reward = TakeReward();
    if (!reward) return;
    const engine::Vec3 here = _claimRewardButton->transform.Position();
    // Lives to the end of the method, so it is in place while the reward is paid out below.
    const money::CollectedFrom button(here);
    rewards::BonusOf(*reward)->ClaimPaid();
    rewards::ShowClaimed(here);
    SetRewardState(true, true, false);
}

void TaskInfoTab::DoChangeTask() {
    // Without a loaded film the tap does nothing, and no event is sent either.
    if (!services::VarloADS::IsLoadRewarded()) return;
    SendDoChangeTask(map, slot);
    // The tab may be gone by the time the film ends, so it is held as a Ref and tested. The slot
    // is copied, so the task is completed even then.
    shell::GameADSUtility::TryShowReward([tab = engine::Ref(this), slot = slot] {
        MapsDataBase::CompleteTask(slot);  // a film plays above the result, so that level is still the current one
        // The task is completed first, so listeners already find the new state.
        if (tab) tab->onTaskFinished();
        GameManager::OpenWhatStarsOpen();
        rewards::OpenedContentStack::Show([] {});
    });
}

void PregameHeaderInfo::Describe(engine::Fields<PregameHeaderInfo>& fields) {
    fields("text", &PregameHeaderInfo::_text).Required();
}

// Every header gets the text, but only the one for the level's group of five is active. Levels
// count from 0: level 7 shows header 7 / 5 = 1 with the number 7 % 5 + 1 = 3, so "3/5".
void PregameHeaderInfo::ShowLevel(const std::vector<engine::Ref<PregameHeaderInfo>>& headers, int map, int level) {
    const std::string term = "Locations/" + MapsDataBase::GetMap(map).sceneLocalizeName;
    for (int i = 0; i < static_cast<int>(headers.size()); ++i) {
        headers[i]->SetData(term, level % levelsCount + 1, levelsCount);
        headers[i]->object.SetActive(i == level / levelsCount);
    }
}

// Needs at least one header, since the first is used unchecked. Level 0 of 3 reads "1/3".
void PregameHeaderInfo::ShowTutorial(const std::vector<engine::Ref<PregameHeaderInfo>>& headers, int level, int ofLevels) {
    headers.front()->SetData("UI/Tutorial", level + 1, ofLevels);
    for (const engine::Ref<PregameHeaderInfo>& header : headers) header->object.SetActive(header == headers.front());
}

void PregameHeaderInfo::SetData(std::string_view term, int currentLevel, int ofLevels) {
    _text->SetText(fmt::format("{} {}/{}", engine::Localisation::Translate(term), currentLevel, ofLevels));
}

}
