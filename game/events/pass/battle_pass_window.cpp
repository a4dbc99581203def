#include "game/events/pass/battle_pass_window.h"

#include <algorithm>
#include <map>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/events/pass/battle_pass_stage_view.h"
#include "game/money/money.h"
#include "game/money/top_bar_view.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/saving/save_service.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/rating/rate_us_shower.h"
#include "game/shell/run/clock_text.h"
#include "utilities/windows/windows_service.h"

namespace game::events {

using money::Money;
using money::TopBarState;
using money::TopBarView;
using rewards::BaseBonus;

void BattlePassWindow::Describe(engine::Fields<BattlePassWindow>& fields) {
    fields("stagesScroll", &BattlePassWindow::stagesScroll).Required();
    fields("stages", &BattlePassWindow::stages).Required();
    fields("separator", &BattlePassWindow::separator).Required();
    fields("skip", &BattlePassWindow::skip).Required();
    fields("textPrice", &BattlePassWindow::textPrice).Required();
    fields("icon", &BattlePassWindow::icon).Required();
    fields("slider", &BattlePassWindow::slider).Required();
    fields("text", &BattlePassWindow::text).Required();
    fields("timer", &BattlePassWindow::timer).Required();
    fields("summary", &BattlePassWindow::summary);
    fields("wholeTrack", &BattlePassWindow::wholeTrack);
}

void BattlePassWindow::Initialize() {
    model = &BattlePassModel::Current();
    model->stageId.AddListener<&BattlePassWindow::Update>(this);
    Money::hardMoney->onUpdateCount.AddFunction(this, [this](int) { UpdateSkipBar(); });
    skip->clicked.Add(this, &BattlePassWindow::OpenNext);
    stagesScroll->moved.AddFunction(this, [this](engine::Vec2) { TellOfScrolling(); });
    textPrice->SetText(fmt::format("{}", model->parameters.skipPrice));
}

void BattlePassWindow::Show() {
    WindowBehavior::Show();
    isWaitingOnly = false;
    model->TryNextDay();
    Update();
    ShowSummary();
    StartRoutine(Watch());
    services::AnalyticsTutorial::Send("BattlePass_menu_open_tutorial");
    if (TopBarView* const bar = TopBarView::Current()) bar->SetState(TopBarState::SoftMoney | TopBarState::HardMoney);
}

void BattlePassWindow::ShowWaitingOnly() {
    isWaitingOnly = true;
    UpdateParts();
}

void BattlePassWindow::UpdateParts() {
    for (const engine::Ref<engine::Object>& part : wholeTrack) part->SetActive(!isWaitingOnly);
    skip->object.SetActive(!isWaitingOnly && !model->IsFullComplete());
    if (!isWaitingOnly) return;
    const auto views = stages->object.GetAllBelow<BattlePassStageView>();
    for (int i = 0; i < std::ssize(views); ++i) views[i]->object.SetActive(views[i]->IsHaveAnyReward() || i == model->stageId);
}

void BattlePassWindow::Hide() {
    WindowBehavior::Hide();
    services::AnalyticsTutorial::Send("BattlePass_menu_close_tutorial");
    if (TopBarView* const bar = TopBarView::Current()) bar->ApplyDefaultState(true);
    shell::RateUsShower::ShowFirstRateUs();
}

// Once per player: the track was found to be longer than the screen.
void BattlePassWindow::TellOfScrolling() {
    constexpr const char* isTold = "BattlePassScrollAnalytics";
    constexpr float swipe = 50;  // units a second
    if (glm::length(stagesScroll->Velocity()) <= swipe || saving::SaveService::Load(false, isTold)) return;
    saving::SaveService::Save(true, isTold);
    services::AnalyticsTutorial::Send("BattlePass_menu_scroll_tutorial");
}

engine::Routine BattlePassWindow::Watch() {
    co_await engine::EndOfFrame();  // the list has its size now
    MoveToTargetStage();
    for (;;) {
        UpdateTimer();
        co_await engine::RealSeconds(1);
        if (model->TryNextDay()) break;
    }
    // What it showed is over. Nobody has closed it, so nobody is told, or asked for a rating.
    if (TopBarView* const bar = TopBarView::Current()) bar->ApplyDefaultState(true);
    engine::Destroy(&object);
}

void BattlePassWindow::Update() {
    if (!IsVisible()) return;
    UpdateStages();
    UpdateTask();
    UpdateSkipBar();
    UpdateParts();
}

void BattlePassWindow::UpdateStages() {
    stages->Show<BattlePassStageView>(model->stages, [&](BattlePassStageView& view, const auto& stage) { view.Show(*model, *stage); });
    separator->object.SetIndex(model->stageId + 1);  // one element leads the row
}

void BattlePassWindow::UpdateTask() {
    const BattlePassStage& stage = model->CurrentStage();
    const ClaimObjectsTaskCondition& task = stage.config->task;
    icon->SetSprite(task.icon);
    slider->SetRange(0, static_cast<float>(task.count));
    slider->SetValue(static_cast<float>(stage.progress.Value()));
    text->SetText(fmt::format("{}/{}", stage.progress.Value(), task.count));
}

void BattlePassWindow::UpdateTimer() {
    timer->SetText(shell::ClockText(std::max(model->updateTime.Value() - engine::Calendar::now(), engine::TimeSpan(0))));
}

void BattlePassWindow::UpdateSkipBar() {
    skip->SetInteractable(Money::hardMoney->CheckIsHave(model->parameters.skipPrice));
}

void BattlePassWindow::OpenNext() {
    if (model->SkipCurrentStage()) StartRoutine(FollowSkipBar());
}

// It stays in sight, for those who skip several.
engine::Routine BattlePassWindow::FollowSkipBar() {
    co_await engine::EndOfFrame();  // the list has moved it
    stagesScroll->ShowInMiddle(*separator, 0.25f);
}

// The first reward that waits, or the open stage.
void BattlePassWindow::MoveToTargetStage() {
    const auto waiting = std::ranges::find_if(model->stages, [](const auto& stage) { return stage->IsHaveAnyReward(); });
    const int target = waiting == model->stages.end() ? model->stageId.Value() : (*waiting)->orderId;
    const auto views = stages->object.GetAllBelow<BattlePassStageView>();
    if (target < static_cast<int>(views.size())) stagesScroll->ShowInMiddle(*views[target]->object.Get<engine::Rectangle>(), 0.25f);
}

// All that the better row holds, equal things added up.
void BattlePassWindow::ShowSummary() {
    std::vector<std::pair<std::string, rewards::BonusLook>> looks;
    std::map<std::string, int> amounts;
    const auto add = [&](BaseBonus& bonus) {
        const std::string key = bonus.GetUniqueKey();
        if (!amounts.contains(key)) looks.emplace_back(key, bonus.GetLook());
        const auto* const counted = dynamic_cast<const rewards::CountedBonus*>(&bonus);
        amounts[key] += counted ? counted->amount() : 0;
    };
    for (const auto& stage : model->stages) {
        BaseBonus* const bonus = stage->config->BonusVip();
        if (const auto* const gift = dynamic_cast<const rewards::BonusGift*>(bonus)) {
            for (const auto& each : gift->bonuses()) add(*each);
        } else if (bonus) {
            add(*bonus);
        }
    }
    for (std::size_t i = 0; i < summary.size(); ++i) {
        summary[i]->object.SetActive(i < looks.size());
        if (i >= looks.size()) continue;
        auto& [key, look] = looks[i];
        if (amounts[key] > 0) look.amount = fmt::format("x{}", amounts[key]);
        summary[i]->Show(look);
    }
}

}
