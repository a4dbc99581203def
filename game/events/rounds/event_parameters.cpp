/*
 * Describes the stages that events share, and works out, shows and pays their rewards. A stage's
 * reward object is reused: LookOf and Claim first set its amount and then read it, so an amount
 * left from an earlier call must not be relied on. What was paid is stored with the progress, and
 * LookOf shows that for a claimed stage.
 */
#include "game/events/rounds/event_parameters.h"

#include "engine/objects/object.h"
#include "game/rewards/cards/money_bonuses.h"

namespace game::events {

void EventStageData::Describe(engine::Fields<EventStageData>& fields) {
    fields("goal", &EventStageData::goal).Range(1, 10'000);
    fields("picture", &EventStageData::picture);
    fields("taskTerm", &EventStageData::taskTerm);
    fields("foodType", &EventStageData::foodType);
    fields("clocks", &EventStageData::clocks).Range(0, 100);
    fields("reward", &EventStageData::reward).Required();
}

void StagedEventParameters::Describe(engine::Fields<StagedEventParameters>& fields) {
    fields.Include<rounds::BaseEventModeParameters>();
    fields("stages", &StagedEventParameters::stages).Required();
    fields("gift", &StagedEventParameters::gift).Required();
    fields("minRewardMultiplier", &StagedEventParameters::minRewardMultiplier).Range(0, 100);
    fields("maxRewardMultiplier", &StagedEventParameters::maxRewardMultiplier).Range(0, 100);
    fields("pauseForm", &StagedEventParameters::pauseForm).Required();
    fields("gameOverForm", &StagedEventParameters::gameOverForm).Required();
    fields("actionTaskUI", &StagedEventParameters::actionTaskUI).Required();
}

void StagedEventParameters::Validate(std::vector<std::string>& problems) const {
    rounds::BaseEventModeParameters::Validate(problems);
    if (stages.size() != EventProgress::stages) problems.push_back(fmt::format("It has {} stages, not {}", stages.size(), EventProgress::stages));
}

std::string StagedEventParameters::NameOfStage(std::size_t index) const {
    return fmt::format("{}: Stage {}", At(fmt::format("stages/*[{}]", index + 1)), index + 1);
}

void StagedEventParameters::ConfigureBonus(rewards::BaseBonus& reward) const {
    auto* const coins = dynamic_cast<rewards::BonusAddZubos*>(&reward);
    // Coins use the event's own multipliers only if the upper one is above zero. Coins without it,
    // and all other rewards, adjust themselves.
    if (coins && maxRewardMultiplier > 0) coins->SetAdjustedCount(coins->GetCountByOpenedSkinsCount(minRewardMultiplier, maxRewardMultiplier));
    else reward.AdjustAmountToSkinsOpened();
}

rewards::BonusLook StagedEventParameters::LookOf(int stage, const EventProgress& reached) const {
    rewards::BaseBonus& reward = *stages.at(stage).reward;
    auto* const counted = dynamic_cast<rewards::CountedBonus*>(&reward);
    // The amount depends on the skins opened, which may change after a claim. If 200 were paid and
    // 260 would be due now, the card still says 200. With nothing stored as paid, the present
    // amount is shown.
    if (counted && reached.IsClaimed(stage) && reached.Paid(stage) > 0) counted->SetAdjustedCount(reached.Paid(stage));
    else ConfigureBonus(reward);
    return reward.GetLook();
}

void StagedEventParameters::Claim(int stage, const EventProgress& reached, std::function<void()> then) const {
    rewards::BaseBonus& reward = *stages.at(stage).reward;
    // Needed even if LookOf has just run, as that may have left an older paid amount in the
    // reward.
    ConfigureBonus(reward);
    const auto* const counted = dynamic_cast<const rewards::CountedBonus*>(&reward);
    // The amount is fixed before the claim starts. The progress is held by reference and has to
    // outlive the callback. The payment is saved before the stage is marked, so a claimed stage
    // already has its amount when then runs; a reward that isn't counted saves 0.
    reward.Claim([&reached, stage, amount = counted ? counted->GetShowedAmount() : 0, then = std::move(then)] {
        reached.SavePaid(stage, amount);
        reached.Claim(stage);
        then();
    });
}

}
