/*
 * Keeps the state of the pass and is where its rules are applied. Toys and skips both end in
 * Complete, which opens the next stage and moves stageId on; claims are marked per row, and
 * isWarning is worked out again after each of these steps. Stage objects are made once and reused
 * for each day, so NextDay resets their saved values and gives them the new day's config.
 * Listeners run on the changes, hence the order in which values are set.
 */
#include "game/events/pass/battle_pass_model.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "game/money/price.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rewards/cards/paid_reward.h"

namespace game::events {

using saving::SaveKey;
using saving::SaveService;

namespace {

constexpr const char* group = "BattlePass";

// Stage 3 keeps its progress under Stage_3_Progress. The day isn't part of the key, so a new day
// has to clear the old values.
SaveKey KeyOf(int stage, const char* value) { return {fmt::format("Stage_{}_{}", stage, value), group}; }

engine::SharedState<BattlePassModel> current;

}

BattlePassStage::BattlePassStage(int orderId)
    : orderId(orderId),
      progress(KeyOf(orderId, "Progress")),
      state(KeyOf(orderId, "State")),
      isClaimedFree(KeyOf(orderId, "IsClaimedFree")),
      isClaimedVip(KeyOf(orderId, "IsClaimedVip")),
      isSkipped(KeyOf(orderId, "IsSkipped")) {}

bool BattlePassStage::IsHaveAnyReward() const {
    return state == StageState::Completed && !(isClaimedFree && isClaimedVip);
}

BattlePassModel& BattlePassModel::Current() { return *current; }

BattlePassModel::BattlePassModel()
    : parameters(BattlePassParameters::LoadFromResources()),
      dayId({"Day", group}, parameters.startFromDay,
            [this](int day) { return std::clamp(day, 0, static_cast<int>(parameters.days.size()) - 1); }),
      stageId({"Stage", group}, 0, [this](int stage) { return std::clamp(stage, 0, static_cast<int>(Day().stages.size()) - 1); }),
      updateTime({"UpdateTime", group}, CalculateUpdateTime()) {
    // Has to be asked before stageId is set below, which writes this very key.
    const bool isFirstStart = !SaveService::Has("Stage", group);
    for (int i = 0; i < static_cast<int>(Day().stages.size()); ++i) {
        stages.push_back(std::make_unique<BattlePassStage>(i));
        stages.back()->config = &Day().stages[i];
    }
    updateTime.Set(updateTime.Value());  // the first day is counted from the first start

    if (isFirstStart) {  // a reward waits at once, so that everybody finds out what this is
        stages[0]->state.Set(StageState::Completed);
        stages[1]->state.Set(StageState::Opened);
        stageId.Set(1);
    } else if (stages[0]->state == StageState::Locked) {
        stages[0]->state.Set(StageState::Opened);
    }
    isWarning.Set(IsHaveAnyReward());
}

engine::DateTime BattlePassModel::CalculateUpdateTime() const {
    return engine::Calendar::now() + std::chrono::hours(parameters.toNextDay);
}

bool BattlePassModel::IsHaveAnyReward() const {
    return std::ranges::any_of(stages, [](const auto& stage) { return stage->IsHaveAnyReward(); });
}
// The last stage is enough, because stages are completed strictly one after another.
bool BattlePassModel::IsFullComplete() const { return stages.back()->state == StageState::Completed; }

bool BattlePassModel::OnEat(std::string_view name) {
    BattlePassStage& stage = CurrentStage();
    // Once the track is over, the current stage is the completed last one, so nothing counts any
    // more.
    if (stage.state != StageState::Opened || !stage.config->task.Wants(name)) return false;
    Increment(stage.progress);
    if (stage.config->task.IsCompleted(stage.progress)) {
        Complete(stage);
        completeStage.Send(&stage);
    }
    return true;
}

bool BattlePassModel::SkipCurrentStage() {
    BattlePassStage& stage = CurrentStage();
    // The state is checked first, so no gems are taken when there is no open stage to skip.
    if (stage.state != StageState::Opened || !money::Pay({.gems = parameters.skipPrice})) return false;
    stage.isSkipped.Set(true);
    Complete(stage);
    skipStage.Send(&stage);
    return true;
}

void BattlePassModel::Complete(BattlePassStage& stage) {
    engine::FileStore::SaveFrame();
    stage.state.Set(StageState::Completed);
    // Matters for a skipped stage: one left at 2 of 5 is shown as 5 of 5.
    TrySet(stage.progress, stage.config->task.count);
    const int next = stage.orderId + 1;
    if (next < static_cast<int>(stages.size())) {
        // Opened before stageId moves, so that those who follow stageId find the new stage open.
        stages[next]->state.Set(StageState::Opened);
        stageId.Set(next);
    } else {
        stageId.Set(stageId);  // whoever follows the track sees that it is over
    }
    TrySet(isWarning, IsHaveAnyReward());
}

void BattlePassModel::ClaimFree(BattlePassStage& stage) {
    if (stage.state != StageState::Completed || stage.isClaimedFree) return;
    // Marked before the bonus is given, so a second call can't give it again.
    stage.isClaimedFree.Set(true);
    stage.config->bonusFree->GetBonus();
    claimFree.Send(&stage);
    TrySet(isWarning, IsHaveAnyReward());
}

void BattlePassModel::ClaimVip(BattlePassStage& stage) {
    // Picked once and kept: after a bonus that comes only once was given, the same question may
    // have another answer.
    rewards::BaseBonus* const bonus = stage.config->BonusVip();
    if (stage.state != StageState::Completed || stage.isClaimedVip || !bonus) return;
    stage.isClaimedVip.Set(true);
    bonus->GetBonus();
    claimVip.Send(&stage);
    TrySet(isWarning, IsHaveAnyReward());
}

bool BattlePassModel::TryNextDay() {
    // With days of 48 hours, a clock set back by 24 would leave 72 to wait; the end is moved to 48
    // from now.
    if (updateTime.Value() > CalculateUpdateTime()) updateTime.Set(CalculateUpdateTime());  // a clock that was set back makes no day longer
    if (engine::Calendar::now() < updateTime.Value()) return false;
    // One day at most, however long the player was away, as the new end is counted from now.
    NextDay();
    return true;
}

void BattlePassModel::HandOutPaid() {
    rewards::Bonuses bonuses;
    for (const auto& stage : stages) {
        if (!stage->isSkipped) continue;
        if (!stage->isClaimedFree) bonuses.push_back(stage->config->bonusFree);
        rewards::BaseBonus* const vip = stage->config->BonusVip();
        if (!stage->isClaimedVip && vip) bonuses.push_back(vip->shared_from_this());
    }
    rewards::PaidReward::HandOver(std::move(bonuses));
}

void BattlePassModel::NextDay() {
    // First of all, while the stages still hold the old day's config and marks.
    HandOutPaid();
    const int next = dayId + 1, last = static_cast<int>(parameters.days.size()) - 1;
    // With 4 days the order is 0, 1, 2, 0; from day 3 it also goes to 0, since 4 >= 3.
    TrySet(dayId, next >= last ? 0 : next);
    for (const auto& stage : stages) ResetStage(*stage, stage->orderId == 0 ? StageState::Opened : StageState::Locked);
    updateTime.Set(CalculateUpdateTime());
    TrySet(isWarning, false);
    // Set last, so that its listeners see stages that are already reset.
    stageId.Set(0);
}

void BattlePassModel::ResetStage(BattlePassStage& stage, StageState state) {
    // Throws if the new day has fewer stages than were made at the start; Validate demands equal
    // numbers.
    stage.config = &Day().stages.at(stage.orderId);
    TrySet(stage.progress, 0);
    TrySet(stage.state, state);
    TrySet(stage.isClaimedFree, false);
    TrySet(stage.isClaimedVip, false);
    TrySet(stage.isSkipped, false);
}

}
