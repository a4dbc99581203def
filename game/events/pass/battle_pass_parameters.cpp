/*
 * Describes the data of the pass, from the whole track down to a single task, and checks what
 * field ranges can't express. The model relies on these checks when it reuses its stages from day
 * to day and looks for a reward in the better row.
 */
#include "game/events/pass/battle_pass_parameters.h"

#include <algorithm>

#include "engine/interface/sprite.h"

namespace game::events {

void ClaimObjectsTaskCondition::Describe(engine::Fields<ClaimObjectsTaskCondition>& fields) {
    fields("count", &ClaimObjectsTaskCondition::count).Range(1, 1000);
    fields("term", &ClaimObjectsTaskCondition::term).Required();
    fields("icon", &ClaimObjectsTaskCondition::icon).Required();
    fields("targets", &ClaimObjectsTaskCondition::targets).Required();
}

bool ClaimObjectsTaskCondition::Wants(std::string_view name) const {
    // Compared by name, since what is swallowed is a copy and not the template itself. Empty
    // entries are passed over.
    return std::ranges::any_of(targets, [&](const auto& target) { return target && target->name == name; });
}

void StageConfig::Describe(engine::Fields<StageConfig>& fields) {
    fields("free", &StageConfig::bonusFree).Required();
    fields("vip", &StageConfig::bonusesVip).Required();
    fields("task", &StageConfig::task).Required();
}

rewards::BaseBonus* StageConfig::BonusVip() const {
    // The order in the row is the order of preference. The answer can change once a bonus was
    // given, and the pointer still belongs to the config.
    const auto found = std::ranges::find_if(bonusesVip, [](const auto& bonus) { return bonus->IsCanClaimReward(); });
    return found == bonusesVip.end() ? nullptr : found->get();
}

void DayConfig::Describe(engine::Fields<DayConfig>& fields) { fields("", &DayConfig::stages); }

void BattlePassParameters::Describe(engine::Fields<BattlePassParameters>& fields) {
    // May exceed the number of days; the model clamps it to the last one.
    fields("startFromDay", &BattlePassParameters::startFromDay).Range(0, 100);
    fields("toNextDay", &BattlePassParameters::toNextDay).Range(1, 1000);
    fields("skipPrice", &BattlePassParameters::skipPrice).Range(1, 10'000);
    fields("days", &BattlePassParameters::days).Required();
}

void BattlePassParameters::Validate(std::vector<std::string>& problems) const {
    for (std::size_t day = 0; day < days.size(); ++day) {
        const auto& stages = days[day].stages;
        // Two are needed because the first start completes stage 0 and opens stage 1.
        if (stages.size() < 2 || stages.size() != days.front().stages.size()) {
            problems.push_back(fmt::format("{}: day {} has {} stages; each day needs as many as the first, and at least 2",
                                           At(fmt::format("days/*[{}]", day + 1)), day, stages.size()));
        }
        for (std::size_t stage = 0; stage < stages.size(); ++stage) {
            const rewards::Bonuses& vip = stages[stage].bonusesVip;
            // The last bonus is what remains when those before it can't be given any more, so it
            // has to be repeatable. An empty row is reported as well.
            if (!vip.empty() && !vip.back()->ComesOnce()) continue;
            problems.push_back(fmt::format("{}: day {}, stage {}: the last reward of its better row comes only once, so some get none",
                                           At(fmt::format("days/*[{}]/*[{}]", day + 1, stage + 1)), day, stage));
        }
    }
}

}
