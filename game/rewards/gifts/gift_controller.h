#pragma once

#include "engine/data/resources.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rewards/cards/base_bonus.h"

namespace engine {
class Button;
class Text;
}

namespace game::rewards {

// What the box on the map may hold.
class MapGiftContainer : public engine::Asset {
public:
    static constexpr const char* resource = "MapGiftContainer";
    static void Describe(engine::Fields<MapGiftContainer>& fields);

    Bonuses rewards;
    int skipTimesToChangeBonusMapGift = 2;
};

// The box on the map: again and again, for a film.
class GiftController : public engine::Component {
public:
    void ClaimFree();
    void ClaimReward();
    void ResetGift();  // it is there now; the saved moment stays
    static bool IsWaitOver();

    static void Describe(engine::Fields<GiftController>& fields);
    void OnStarted() override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    enum class State { Active, RewardActive, RewardInactive, Inactive };  // free, for a film, without one, waiting

    bool IsThere() const { return isReset || IsWaitOver(); }
    State CurrentState() const;
    engine::Routine Watch();
    void UpdateVisual();
    static void GiveBonus(const std::function<void()>& then);
    void ShowBonusPopup();
    void OnClaimBonus();
    int GetGiftCount() const;  // what it is worth

    engine::Ref<engine::Text> time;
    engine::Ref<engine::Object> _activeState;
    engine::Ref<engine::Object> _rewardActiveState;
    engine::Ref<engine::Object> _rewardInactiveState;
    engine::Ref<engine::Object> _inactiveState;
    engine::Ref<engine::Button> _claim;
    engine::Ref<engine::Object> claimEffect;

    bool isBeingClaimed = false;
    bool isReset = false;
};

}
