/*
 * Runs the bar that offers to skip the open stage for gems. A click goes straight to the model,
 * which checks the stage and takes the payment itself; the button's state only mirrors whether the
 * gems suffice, and is renewed when their number or the stage changes.
 */
#include "game/events/pass/battle_pass_separator.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/money/money.h"

namespace game::events {

using money::Money;

void BattlePassSeparator::Describe(engine::Fields<BattlePassSeparator>& fields) {
    fields("skip", &BattlePassSeparator::skip).Required();
    fields("textPrice", &BattlePassSeparator::textPrice).Required();
    fields("way", &BattlePassSeparator::way).Required();
}

void BattlePassSeparator::OnStarted() {
    BattlePassModel& model = BattlePassModel::Current();
    textPrice->SetText(fmt::format("{}", model.parameters.skipPrice));
    skip->clicked.AddFunction(this, [&model] { model.SkipCurrentStage(); });
    Money::hardMoney->onUpdateCount.AddFunction(this, [this](int) { UpdateState(); });
    model.stageId.AddListener<&BattlePassSeparator::UpdateState>(this);
    UpdateState();
}

void BattlePassSeparator::UpdateState() {
    const BattlePassModel& model = BattlePassModel::Current();
    // Stage 0 has none before it, so there is no way to draw.
    way->SetActive(model.stageId > 0);
    skip->SetInteractable(Money::hardMoney->CheckIsHave(model.parameters.skipPrice));
}

}
