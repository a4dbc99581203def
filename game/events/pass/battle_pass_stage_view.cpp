/*
 * Draws one stage of the pass with its two rewards, and hands a press on a reward's button to the
 * model. Show binds the cell to a model and a stage by plain pointers, fills both cards and calls
 * UpdateState, which works out the rest of the look from those two. A press runs the model's claim
 * and then UpdateState again, so the new look is read back from the stage. Show has to come before
 * any press, since Claim and UpdateState follow both pointers.
 */
#include "game/events/pass/battle_pass_stage_view.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/grant.h"
#include "game/shell/windows/notice.h"

namespace game::events {

void BattlePassRewardView::Describe(engine::Fields<BattlePassRewardView>& fields) {
    fields("card", &BattlePassRewardView::card).Required();
    fields("claim", &BattlePassRewardView::_claim).Required();
    fields("stateCompleted", &BattlePassRewardView::stateCompleted).Required();
    fields("stateClaimed", &BattlePassRewardView::stateClaimed).Required();
    fields("stateLocked", &BattlePassRewardView::stateLocked).Required();
}

// A row may hold nothing at this stage. A null reward gives an empty look, which also replaces
// whatever a reused cell showed before.
void BattlePassRewardView::CreateCard(rewards::BaseBonus* reward) { card->Show(reward ? reward->GetLook() : rewards::BonusLook()); }

// Exactly one of the three states is active after this. A claim counts only together with a
// completed stage: with isClaimed true on a stage that isn't completed, the locked state is the
// one that shows.
void BattlePassRewardView::UpdateState(const BattlePassStage& stage, bool isClaimed) {
    const bool isCompleted = stage.state == StageState::Completed;
    stateLocked->SetActive(!isCompleted);
    stateCompleted->SetActive(isCompleted && !isClaimed);
    stateClaimed->SetActive(isCompleted && isClaimed);
    card->object.SetActive(!(isCompleted && isClaimed));
    _claim->SetInteractable(isCompleted && !isClaimed);
    _claim->object.Get<shell::WhyNot>()->SetTerm(isClaimed ? "Why/Taken" : "Why/Toys");
}

void BattlePassStageView::Describe(engine::Fields<BattlePassStageView>& fields) {
    fields("textNumber", &BattlePassStageView::textNumber).Required();
    fields("stateLocked", &BattlePassStageView::stateLocked).Required();
    fields("stateOpened", &BattlePassStageView::stateOpened).Required();
    fields("stateCompleted", &BattlePassStageView::stateCompleted).Required();
    fields("before", &BattlePassStageView::before).Required();
    fields("after", &BattlePassStageView::after).Required();
    fields("doneBefore", &BattlePassStageView::doneBefore).Required();
    fields("doneAfter", &BattlePassStageView::doneAfter).Required();
    fields("rewardVip", &BattlePassStageView::rewardVip).Required();
    fields("rewardFree", &BattlePassStageView::rewardFree).Required();
}

void BattlePassStageView::OnCreated() {
    // The stage is looked up at the press and not bound here, so a cell that Show has since given
    // another stage claims for that one.
    rewardFree->claim().clicked.AddFunction(this, [this] { Claim(*rewardFree, &BattlePassModel::ClaimFree); });
    rewardVip->claim().clicked.AddFunction(this, [this] { Claim(*rewardVip, &BattlePassModel::ClaimVip); });
}

void BattlePassStageView::Claim(const BattlePassRewardView& reward, void (BattlePassModel::*claim)(BattlePassStage&)) {
    // The place is taken before the claim, and the cell object lives to the end of the method, so
    // it spans both the claim and the showing of what was claimed.
    const engine::Vec3 here = reward.transform.Position();
    const money::CollectedFrom cell(here);
    (model->*claim)(*stage);
    rewards::ShowClaimed(here);
    UpdateState();
}

void BattlePassStageView::Show(BattlePassModel& shownModel, BattlePassStage& shownStage) {
    model = &shownModel;
    stage = &shownStage;
    rewardFree->CreateCard(stage->config->bonusFree.get());
    rewardVip->CreateCard(stage->config->BonusVip());
    UpdateState();
}

void BattlePassStageView::UpdateState() {
    textNumber->SetText(fmt::format("{}", stage->orderId + 1));
    const bool isLocked = stage->state == StageState::Locked, hasReward = stage->IsHaveAnyReward();
    stateLocked->SetActive(isLocked);
    stateCompleted->SetActive(hasReward);
    stateOpened->SetActive(!isLocked && !hasReward);
    before->SetActive(stage->orderId > 0);
    // Compared by address, so the stage given to Show has to be the model's own object and not a
    // copy.
    after->SetActive(stage != model->stages.back().get());
    // How many stages count as passed. With stage 2 open it is 2: stages 0 and 1 have the way
    // before them done, but only stage 0 the way after, as the one from 1 to 2 still leads to the
    // open stage. So doneAfter of one cell agrees with doneBefore of the next.
    const int done = model->IsFullComplete() ? static_cast<int>(model->stages.size()) : model->stageId.Value();
    doneBefore->SetActive(stage->orderId < done);
    doneAfter->SetActive(stage->orderId + 1 < done);
    rewardFree->UpdateState(*stage, stage->isClaimedFree);
    rewardVip->UpdateState(*stage, stage->isClaimedVip);
}

}
