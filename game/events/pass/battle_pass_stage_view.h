#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Text;
}
namespace game::rewards {
class BaseBonus;
class BonusCard;
}

namespace game::events {

class BattlePassModel;
struct BattlePassStage;

// One of a stage's two rewards: still closed, there to be taken, or taken.
class BattlePassRewardView : public engine::Component {
public:
    void CreateCard(rewards::BaseBonus* reward);
    void UpdateState(const BattlePassStage& stage, bool isClaimed);

    engine::Button& claim() const { return *_claim; }

    static void Describe(engine::Fields<BattlePassRewardView>& fields);

private:
    engine::Ref<rewards::BonusCard> card;
    engine::Ref<engine::Button> _claim;
    engine::Ref<engine::Object> stateCompleted;
    engine::Ref<engine::Object> stateClaimed;
    engine::Ref<engine::Object> stateLocked;
};

// A stage in the window: its number on the way, and its two rewards.
class BattlePassStageView : public engine::Component {
public:
    void Show(BattlePassModel& model, BattlePassStage& stage);

    static void Describe(engine::Fields<BattlePassStageView>& fields);
    void OnCreated() override;

private:
    void Claim(const BattlePassRewardView& reward, void (BattlePassModel::*claim)(BattlePassStage&));
    void UpdateState();

    engine::Ref<engine::Text> textNumber;
    engine::Ref<engine::Object> stateLocked;  // of the number
    engine::Ref<engine::Object> stateOpened;
    engine::Ref<engine::Object> stateCompleted;
    engine::Ref<engine::Object> before;  // the way, from the last stage and to the next one
    engine::Ref<engine::Object> after;
    engine::Ref<engine::Object> doneBefore;
    engine::Ref<engine::Object> doneAfter;
    engine::Ref<BattlePassRewardView> rewardVip;
    engine::Ref<BattlePassRewardView> rewardFree;

    BattlePassModel* model = nullptr;
    BattlePassStage* stage = nullptr;
};

}
