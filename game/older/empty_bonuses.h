#pragma once

#include "engine/events/event_bus.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/shell/names/game_events.h"

namespace game::older {

// Nothing, as a prize.
class EmptyBonus final : public rewards::BaseBonus {
public:
    static void Describe(engine::Fields<EmptyBonus>&) {}
    void GetBonus() override {}
    std::string GetUniqueKey() const override { return "EmptyBonus"; }
    rewards::BonusLook GetLook() override { return {}; }
};

// Experience. Nobody counts it yet; screens that show it are asked to look again.
class BonusAddExp final : public rewards::CountedBonus {
public:
    void GetBonus() override { engine::EventBus::Broadcast(shell::GameEvents::UpdateExp); }
    std::string GetUniqueKey() const override { return "BonusAddExp"; }
    rewards::BonusLook GetLook() override { return {.amount = fmt::format("x{}", GetShowedAmount())}; }
};

}
