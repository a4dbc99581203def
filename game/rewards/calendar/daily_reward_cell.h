/*
 * Declares a calendar cell that is bound to a day by Show and then claims or explains that day by
 * itself.
 */
#pragma once

#include "engine/objects/component_type.h"
#include "game/rewards/calendar/daily_rewards.h"

namespace engine {
class CanvasGroup;
class Text;
}

namespace game::rewards {

class BonusCard;

class DailyRewardCell : public engine::Component {
public:
    // Has to come before any touch is handled; it may be called again to redraw the cell after a
    // change.
    void Show(int day, RewardState state, bool isFaded);

    static void Describe(engine::Fields<DailyRewardCell>& fields);
    void OnCreated() override;

private:
    void GetReward();
    void Explain();
    static void OnClaim(int day);

    engine::Ref<BonusCard> _card;
    engine::Ref<engine::Text> _dayText;
    engine::Ref<engine::CanvasGroup> _icon;
    float _fadedAlpha = 0.6f;  // of weeks to come
    // One of them shows.
    engine::Ref<engine::Object> _closedState;
    engine::Ref<engine::Object> _closedFadedState;
    engine::Ref<engine::Object> _specialState;  // closed, too: the week's big one
    engine::Ref<engine::Object> _availableState;
    engine::Ref<engine::Object> _todayState;
    engine::Ref<engine::Object> _claimedState;

    // Counts from 1; 0 means that Show has not run, and looking up a reward with it would throw.
    int _day = 0;
    bool _isBeingClaimed = false;  // its pop-up is open
};

}
