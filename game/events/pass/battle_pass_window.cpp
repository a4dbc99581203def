/*
 * Shows the whole pass: the row of stages, the open stage's task, the time left and a sum of the
 * better row's rewards. Show draws everything and starts Watch, which scrolls to the stage of
 * interest and then ticks the timer once a second. A change of the model's stageId leads to
 * NextStage, which redraws and may move the row. The window ends in one of two ways: Hide, or
 * Watch destroying it when the model moves to its next day; both put the top bar back.
 */
#include "game/events/pass/battle_pass_window.h"

#include <algorithm>
#include <array>

#include "engine/interface/interface.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/events/pass/battle_pass_stage_view.h"
#include "game/money/top_bar_view.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/saving/save_service.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/rating/rate_us_shower.h"
#include "utilities/windows/windows_service.h"

namespace game::events {

using money::TopBarState;
using money::TopBarView;
using rewards::BaseBonus;

void BattlePassWindow::Describe(engine::Fields<BattlePassWindow>& fields) {
    fields("stagesScroll", &BattlePassWindow::stagesScroll).Required();
    fields("stages", &BattlePassWindow::stages).Required();
    fields("stageSizeOpen", &BattlePassWindow::stageSizeOpen).Required();
    fields("separator", &BattlePassWindow::separator).Required();
    fields("end", &BattlePassWindow::end).Required();
    fields("toy", &BattlePassWindow::toy).Required();
    fields("task", &BattlePassWindow::task).Required();
    fields("slider", &BattlePassWindow::slider).Required();
    fields("text", &BattlePassWindow::text).Required();
    fields("textStageNumber", &BattlePassWindow::textStageNumber).Required();
    fields("done", &BattlePassWindow::done).Required();
    fields("timer", &BattlePassWindow::timer).Required();
    // The one field that may be left out: with no cards, ShowSummary has nothing to fill.
    fields("summary", &BattlePassWindow::summary);
}

void BattlePassWindow::Initialize() {
    // Comes first, as the listener below and all drawing go through this pointer.
    model = &BattlePassModel::Current();
    model->stageId.AddListener<&BattlePassWindow::NextStage>(this);
    stagesScroll->moved.AddFunction(this, [this](engine::Vec2) { TellOfScrolling(); });
}

void BattlePassWindow::Show() {
    WindowBehavior::Show();
    // Done before drawing, so that the stages, the task and the summary come from what the model
    // holds afterwards. The answer isn't needed here; in Watch a true one closes the window.
    model->TryNextDay();
    Update();
    ShowSummary();
    StartRoutine(Watch());
    services::AnalyticsTutorial::Send("BattlePass_menu_open_tutorial");
    if (TopBarView* const bar = TopBarView::Current()) bar->SetState(TopBarState::SoftMoney | TopBarState::HardMoney);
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
    // The speed is tested first, so the save is read only during a real swipe. A speed of exactly
    // 50 doesn't count yet.
    if (glm::length(stagesScroll->Velocity()) <= swipe || saving::SaveService::Load(false, isTold)) return;
    saving::SaveService::Save(true, isTold);
    services::AnalyticsTutorial::Send("BattlePass_menu_scroll_tutorial");
}

engine::Routine BattlePassWindow::Watch() {
    co_await engine::EndOfFrame();  // the row has its size now
    stagesScroll->MoveBy(WayTo(TargetStage()), 0.25f).With(engine::Ease::BackOut);
    for (;;) {
        // Runs before the first wait, so the timer is right as soon as the row has been placed and
        // not a second later.
        UpdateTimer();
        co_await engine::RealSeconds(1);
        if (model->TryNextDay()) break;
    }
    // What it showed is over. Nobody has closed it, so nobody is told, or asked for a rating.
    if (TopBarView* const bar = TopBarView::Current()) bar->ApplyDefaultState(true);
    engine::Destroy(&object);
}

void BattlePassWindow::Update() {
    UpdateStages();
    UpdateTask();
}

// The row moves on by one stage at most, and not for the next one: what was just opened stays in view.
void BattlePassWindow::NextStage() {
    // A hidden window can skip this, because Show draws everything anew.
    if (!IsVisible()) return;
    Update();
    // Update may have changed the cells and moved the separator. WayTo measures rectangles, so
    // without a rebuild it would measure the old layout.
    engine::Interface::RebuildNow(stages->object);
    const engine::Vec2 way = WayTo(model->stageId);
    // The row stays if the open stage is within one step, with one unit to spare for rounding.
    // With a step of 200 across, a way of -200 moves nothing, as 200 isn't over 201; a way of -400
    // moves the row by 200.
    const bool isFar = -way.x > stageSizeOpen.x + 1 || way.y > stageSizeOpen.y + 1;
    if (isFar && !model->IsFullComplete()) stagesScroll->MoveBy({-stageSizeOpen.x, stageSizeOpen.y}, 0.25f);
}

// The bar that skips the open stage comes before it.
engine::Vec2 BattlePassWindow::WayTo(int stage) const {
    // A child's index is used as the stage's number. With stage 3 open the separator has index 3,
    // so the way leads to it and the open stage follows; stages 0 to 2 keep their own numbers.
    return stagesScroll->WayToFirst(*stages->object.Child(stage).Get<engine::Rectangle>());
}

void BattlePassWindow::UpdateStages() {
    stages->Show<BattlePassStageView>(model->stages, [this](BattlePassStageView& view, const auto& stage) { view.Show(*model, *stage); });
    // The cells have to exist by now, as their count gives the place behind them.
    end->SetIndex(stages->object.ChildCount());
    separator->SetActive(!model->IsFullComplete());
    // Reads back the activity set just above, so these two lines can't be swapped. A hidden
    // separator goes to the back, where it doesn't shift the numbers that WayTo relies on.
    separator->SetIndex(separator->IsActiveSelf() ? model->stageId.Value() : stages->object.ChildCount());
}

void BattlePassWindow::UpdateTask() {
    const BattlePassStage& stage = model->CurrentStage();
    const ClaimObjectsTaskCondition& wanted = stage.config->task;
    // Every task needs at least one target; only the first is pictured.
    toy->SetSubject(wanted.targets.front().Get());
    task->SetTerm(model->IsFullComplete() ? "Pass/AllFound" : wanted.term.term);
    task->SetParameter("$", fmt::format("{}", wanted.count));
    slider->SetRange(0, static_cast<float>(wanted.count));
    slider->SetValue(static_cast<float>(stage.progress.Value()));
    text->SetText(fmt::format("{}/{}", stage.progress.Value(), wanted.count));
    // The open stage's index equals the number of stages before it, so with index 4 open this
    // reads 4. Once all are done it is the full count.
    textStageNumber->SetText(fmt::format("{}", model->IsFullComplete() ? static_cast<int>(model->stages.size()) : model->stageId.Value()));
    done->SetActive(model->IsFullComplete());
}

void BattlePassWindow::UpdateTimer() {
    using namespace std::chrono;
    // Rounded up, so zero appears only when the time has really come, and held at zero should the
    // moment have passed before Watch notices.
    const seconds left = std::max(ceil<seconds>(model->updateTime.Value() - engine::Calendar::now()), seconds(0));
    // Days stay whole and the rest wrap: 93,784 seconds give 1, 2, 3 and 4, shown as 1, 02, 03 and
    // 04.
    const std::array parts{std::int64_t{floor<days>(left).count()}, floor<hours>(left).count() % 24, floor<minutes>(left).count() % 60,
                           left.count() % 60};
    // Under a day the days are dropped and the hours lead. Then "$" is hours, "%" minutes and "$$"
    // seconds, and the check in the loop leaves "%%" unset.
    std::size_t part = parts[0] > 0 ? 0 : 1;
    timer->SetTerm(part == 0 ? "UI/EventTimeDayHourMinuteSecond" : "UI/EventTimeHourMinuteSecond");
    timer->SetParameter("$", fmt::format("{}", parts[part]));
    for (const char* const name : {"%", "$$", "%%"}) {
        if (++part < parts.size()) timer->SetParameter(name, fmt::format("{:02}", parts[part]));
    }
}

// The first one with a reward that waits, or the open one.
int BattlePassWindow::TargetStage() const {
    const auto waiting = std::ranges::find_if(model->stages, [](const auto& stage) { return stage->IsHaveAnyReward(); });
    return waiting == model->stages.end() ? model->stageId.Value() : (*waiting)->orderId;
}

namespace {

struct RewardData {
    std::string key;  // equal things have the same
    rewards::BonusLook look;
    // Stays 0 for a bonus that isn't counted, and ShowSummary then leaves the amount in its look
    // alone.
    int count = 0;
};

// Keeps the order of first appearance, and the look of the first one found. Two counted bonuses
// with the same key and amounts of 100 and 50 become one entry with 150.
void AddReward(BaseBonus& bonus, std::vector<RewardData>& rewards) {
    const std::string key = bonus.GetUniqueKey();
    auto found = std::ranges::find(rewards, key, &RewardData::key);
    if (found == rewards.end()) found = rewards.insert(found, {key, bonus.GetLook()});
    if (const auto* const counted = dynamic_cast<const rewards::CountedBonus*>(&bonus)) found->count += counted->amount();
}

// All that the better row holds, equal things added up.
std::vector<RewardData> GetRewards(const BattlePassModel& model) {
    std::vector<RewardData> rewards;
    for (const auto& stage : model.stages) {
        BaseBonus* const bonus = stage->config->BonusVip();
        if (const auto* const gift = dynamic_cast<const rewards::BonusGift*>(bonus)) {
            // A gift is opened one level deep: a gift inside it would be added as a single thing.
            for (const auto& each : gift->bonuses()) AddReward(*each, rewards);
        } else if (bonus) {
            AddReward(*bonus, rewards);
        }
    }
    return rewards;
}

}

void BattlePassWindow::ShowSummary() {
    std::vector<RewardData> all = GetRewards(*model);
    // The number of cards is fixed by the window. With six cards and four things the last two
    // cards are hidden; with eight things the last two things aren't shown.
    for (std::size_t i = 0; i < summary.size(); ++i) {
        summary[i]->object.SetActive(i < all.size());
        if (i >= all.size()) continue;
        if (all[i].count > 0) all[i].look.amount = fmt::format("x{}", all[i].count);
        summary[i]->Show(all[i].look);
    }
}

}
