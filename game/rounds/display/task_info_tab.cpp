#include "game/rounds/display/task_info_tab.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/maps_data_loader.h"
#include "game/progress/task_name_connector.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/unlocks/opened_content_stack.h"
#include "game/rounds/display/task_progress_bar.h"
#include "game/rounds/game_manager.h"
#include "game/services/analytics_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using progress::MapsDataBase;
using progress::TaskData;

namespace {

void SendDoChangeTask(int map, int slot) {
    using progress::MapNavigationPrefs;
    const int position = MapNavigationPrefs::LoadLastPlayerLevel() + MapNavigationPrefs::LoadLastPlayerMap() * MapsDataBase::GetMap(0).levelsCount();
    const services::AnalyticsController::Parameter parameters[] = {
        {"Id", std::int64_t(slot)},
        {"Location", utilities::types::EnumName(MapsDataBase::GetMap(map).locationType).ToString()},
        {"GlobalPlayerPosition", std::int64_t(position)}};
    services::AnalyticsController::Send("DoChangeTask", parameters);
}

}

void TaskInfoTab::Describe(engine::Fields<TaskInfoTab>& fields) {
    fields("taskText", &TaskInfoTab::_taskText).Required();
    fields("progressBar", &TaskInfoTab::_progressBar).Required();
    fields("starActive", &TaskInfoTab::_starActive).Required();
    fields("simpleState", &TaskInfoTab::_simpleState).Required();
    fields("claimRewardButton", &TaskInfoTab::_claimRewardButton).Required();
    fields("rewardClaimedState", &TaskInfoTab::_rewardClaimedState).Required();
    fields("rewardsText", &TaskInfoTab::_rewardsText);
    fields("rewardIcons", &TaskInfoTab::rewardIcons);
    fields("completeTaskOffer", &TaskInfoTab::completeTaskOffer);
    fields("completeTaskButton", &TaskInfoTab::completeTaskButton);
}

void TaskInfoTab::OnStarted() {
    _claimRewardButton->clicked.AddFunction(this, [this] {
        const std::vector<TaskInfoTab*> lines = object.Parent()->GetAllBelow<TaskInfoTab>();
        ClaimAll({lines.begin(), lines.end()});
    });
    if (completeTaskButton) completeTaskButton->clicked.Add(this, &TaskInfoTab::DoChangeTask);
}

void TaskInfoTab::ShowLevel(const std::vector<engine::Ref<TaskInfoTab>>& lines, int map, int level, bool showsProgress) {
    for (int slot = 0; slot < static_cast<int>(lines.size()); ++slot) {
        lines[slot]->SetTaskData(map, level, slot, showsProgress);
    }
}

bool TaskInfoTab::ClaimAll(const std::vector<engine::Ref<TaskInfoTab>>& lines) {
    return std::ranges::count_if(lines, [](const auto& line) { return line->object.IsActive() && line->ClaimReward(); }) > 0;
}

TaskData* TaskInfoTab::Task() const { return MapsDataBase::GetMap(map).GetLevel(level).GetActiveTask(slot); }

void TaskInfoTab::SetTaskData(int newMap, int newLevel, int newSlot, bool showsProgress) {
    map = newMap;
    level = newLevel;
    slot = newSlot;
    tutorialReward = 0;
    const TaskData* const task = Task();
    object.SetActive(task);
    if (!task) return;
    progress::TaskNameConnector::ChangeTaskName(*task, *_taskText);
    if (showsProgress && progress::IsTaskHaveProgress(task->taskType)) _progressBar->Show(*task);
    else _progressBar->Hide();
    ShowReward(task->reward);
    SetRewardState();
}

void TaskInfoTab::SetTutorialTaskData(const std::string& term, int parameter, int coins, int tutorialLevel, int task) {
    level = tutorialLevel;
    slot = task;
    tutorialReward = coins;
    object.SetActive(true);
    _taskText->SetTerm(term);
    _taskText->SetParameter("$", std::to_string(parameter));
    _progressBar->Hide();
    ShowReward({.coins = coins});
    SetTutorialRewardState();
}

void TaskInfoTab::SetTutorialRewardState() {
    shell::TutorialController* tutorial = nullptr;
    const bool isKnown = shell::ContextHUB<shell::TutorialController>::TryGet(tutorial);
    const bool isDone = isKnown && tutorial->IsTaskComplete(level, slot);
    const bool isGot = isKnown && tutorial->IsTaskRewardGot(level, slot);
    _starActive->SetActive(isDone);
    _rewardClaimedState->SetActive(isGot);
    _claimRewardButton->object.SetActive(isDone && !isGot);
    if (completeTaskOffer) completeTaskOffer->SetActive(false);
    _simpleState->SetActive(!isDone);
}

bool TaskInfoTab::ClaimTutorialReward() {
    shell::TutorialController* tutorial = nullptr;
    if (!shell::ContextHUB<shell::TutorialController>::TryGet(tutorial)) return false;
    if (!tutorial->IsTaskComplete(level, slot) || tutorial->IsTaskRewardGot(level, slot)) return false;
    rewards::BonusOf({.coins = tutorialReward})->ClaimPaid();
    tutorial->SaveIsTaskRewardGot(level, slot);
    SetTutorialRewardState();
    return true;
}

// A booster that isn't open yet shows the one that is given in its place.
void TaskInfoTab::ShowReward(const progress::Reward& reward) {
    const rewards::BonusLook look = rewards::BonusOf(reward)->GetLook();
    const std::string count = look.amount.starts_with('x') ? look.amount.substr(1) : look.amount;  // the line is short
    for (const engine::Ref<engine::Text>& text : _rewardsText) text->SetText(count);
    for (const engine::Ref<engine::Image>& icon : rewardIcons) icon->SetSprite(look.icon);
}

void TaskInfoTab::SetRewardState() {
    const TaskData& task = *Task();
    const bool isGot = task.isRewardGot, isWaiting = task.isCompleted && !isGot;
    _starActive->SetActive(isGot || task.isCompleted);
    _rewardClaimedState->SetActive(isGot);
    _claimRewardButton->object.SetActive(isWaiting);
    const bool isOffered = completeTaskOffer && !task.isCompleted && MapsDataBase::GetMap(map).GetLevel(level).StarsCount() > 0;
    if (completeTaskOffer) completeTaskOffer->SetActive(isOffered);
    _simpleState->SetActive(!isGot && !isWaiting && !isOffered);
}

bool TaskInfoTab::ClaimReward() {
    if (tutorialReward > 0) return ClaimTutorialReward();
    TaskData& task = *Task();
    if (!task.isCompleted || task.isRewardGot) return false;
    rewards::BonusOf(task.reward)->ClaimPaid();
    rewards::ShowClaimed(_claimRewardButton->transform.Position());
    task.isRewardGot.Set(true);
    progress::MapsDataLoader::SaveChangedTask(map, level, MapsDataBase::GetMap(map).GetLevel(level).playerLevelId.value()[slot]);
    SetRewardState();
    return true;
}

void TaskInfoTab::DoChangeTask() {
    if (!services::VarloADS::IsLoadRewarded()) return;
    SendDoChangeTask(map, slot);
    shell::GameADSUtility::TryShowReward([tab = engine::Ref(this), slot = slot] {
        MapsDataBase::CompleteTask(slot);  // a film plays above the result, so that level is still the current one
        if (tab) tab->onTaskFinished();
        GameManager::OpenWhatStarsOpen();
        rewards::OpenedContentStack::Show([] {});
    });
}

void PregameHeaderInfo::Describe(engine::Fields<PregameHeaderInfo>& fields) {
    fields("text", &PregameHeaderInfo::_text).Required();
}

void PregameHeaderInfo::ShowLevel(const std::vector<engine::Ref<PregameHeaderInfo>>& headers, int map, int level) {
    const std::string term = "Locations/" + MapsDataBase::GetMap(map).sceneLocalizeName;
    for (int i = 0; i < static_cast<int>(headers.size()); ++i) {
        headers[i]->SetData(term, level % levelsCount + 1, levelsCount);
        headers[i]->object.SetActive(i == level / levelsCount);
    }
}

void PregameHeaderInfo::SetData(std::string_view term, int currentLevel, int ofLevels) {
    _text->SetText(fmt::format("{} {}/{}", engine::Localisation::Translate(term), currentLevel, ofLevels));
}

}
