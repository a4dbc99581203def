#include "game/events/pass/battle_pass_stage_view.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/unlocks/given_skin_view.h"
#include "game/shell/windows/notice.h"
#include "game/skins/skins_data_base.h"

namespace game::events {

void BattlePassRewardView::Describe(engine::Fields<BattlePassRewardView>& fields) {
    fields("card", &BattlePassRewardView::card).Required();
    fields("claim", &BattlePassRewardView::_claim).Required();
    fields("stateCompleted", &BattlePassRewardView::stateCompleted).Required();
    fields("stateClaimed", &BattlePassRewardView::stateClaimed).Required();
    fields("stateLocked", &BattlePassRewardView::stateLocked).Required();
}

void BattlePassRewardView::CreateCard(rewards::BaseBonus* reward) { card->Show(reward ? reward->GetLook() : rewards::BonusLook()); }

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
    for (const engine::Ref<BattlePassRewardView>& reward : {rewardFree, rewardVip}) {
        reward->claim().clicked.Add(this, &BattlePassStageView::ClaimAll);
    }
}

void BattlePassStageView::ClaimAll() {
    const int worn = skins::SkinsDataBase::LoadFromResources().selectedSkin;
    for (BattlePassStageView* const each : object.Parent()->GetAllBelow<BattlePassStageView>()) each->Claim();
    rewards::GivenSkinView::Show(worn);
}

void BattlePassStageView::Claim() {
    const auto take = [this](const BattlePassRewardView& reward, bool isVip) {
        if (!reward.claim().IsInteractable()) return;
        const money::CollectedFrom here(reward.transform.Position());
        isVip ? model->ClaimVip(*stage) : model->ClaimFree(*stage);
        rewards::ShowClaimed(reward.transform.Position());
    };
    take(*rewardFree, false);
    take(*rewardVip, true);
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
    after->SetActive(stage != model->stages.back().get());
    doneBefore->SetActive(stage->orderId <= model->stageId);
    doneAfter->SetActive(stage->orderId < model->stageId);
    rewardFree->UpdateState(*stage, stage->isClaimedFree);
    rewardVip->UpdateState(*stage, stage->isClaimedVip);
}

}
