/*
 * Fills a card from a GoalLook and passes a press of its reward button on to whoever set claimed.
 * Show sets everything anew from the look, so one card can be reused for another goal or state.
 * The card itself neither decides whether a reward is due nor pays it.
 */
#include "game/goals/goal_card.h"

#include <algorithm>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/grant.h"

namespace game::goals {

void GoalCard::Describe(engine::Fields<GoalCard>& fields) {
    fields("board", &GoalCard::_board).Required();
    fields("star", &GoalCard::_star).Required();
    fields("levelText", &GoalCard::_levelText);
    fields("description", &GoalCard::_description).Required();
    // Cards may lack the slider, but one that has it needs progressText too, as Show tests only
    // the slider.
    fields("progressSlider", &GoalCard::_progressSlider);
    fields("progressText", &GoalCard::_progressText);
    fields("rewardButton", &GoalCard::_rewardButton).Required();
    fields("closedReward", &GoalCard::_closedReward).Required();
    fields("availableReward", &GoalCard::_availableReward).Required();
    fields("claimedReward", &GoalCard::_claimedReward).Required();
}

void GoalCard::OnStarted() {
    _rewardButton->clicked.AddFunction(this, [this] {
        const engine::Vec3 here = _rewardButton->transform.Position();
        // Lives until the end of the press, so it is still there while claim runs.
        const money::CollectedFrom button(here);
        rewards::ShowClaimed(here);
        if (const auto claim = claimed) claim();  // a copy, as the card may be filled anew meanwhile
    });
}

void GoalCard::Show(const GoalLook& look) {
    _star->SetSprite(look.star);
    if (_levelText) {
        _levelText->object.SetActive(look.level > 0);
        _levelText->SetText(std::to_string(look.level));
    }
    _description->SetParameter("$", std::to_string(look.goal));
    _description->SetParameter("$$", look.name);
    _description->SetTerm(look.term);
    if (_progressSlider) {
        _progressSlider->SetRange(0, static_cast<float>(look.goal));
        // The slider stops at the goal while the text doesn't: 70 of 60 fills the slider and reads
        // 70/60.
        _progressSlider->SetValue(static_cast<float>(std::min(look.progress, look.goal)));
        _progressText->SetText(fmt::format("{}/{}", look.progress, look.goal));
    }
    // Every look needs a reward, also a claimed one, as both reward cards are filled before the
    // state decides which part shows.
    const rewards::BonusLook reward = look.reward->GetLook();
    _closedReward->Show(reward);
    _availableReward->Show(reward);
    _closedReward->object.SetActive(look.state == GoalState::Open);
    _availableReward->object.SetActive(look.state == GoalState::Reached);
    _claimedReward->SetActive(look.state == GoalState::Claimed);
}

}
