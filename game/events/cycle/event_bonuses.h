#pragma once

#include "engine/interface/sprite.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/shell/names/mode_types.h"
#include "utilities/types/localization_term.h"

namespace game::events {

// Cards that begin an event, or let it run for longer. To players who have no events yet they are coins:
//
//     <BonusZubosEvent type="Town" icon="events/sack" coins="500"/>
class EventBonus : public rewards::BaseBonus {
public:
    void GetBonus() override;
    rewards::BonusLook GetLook() override;
    bool IsWorthOffering() const override { return IsOpen(); }
    void Keep(rewards::KeptFields& kept) override;

    static void Describe(engine::Fields<EventBonus>& fields);

protected:
    static bool IsOpen();
    void TellWhere() const;  // for one that opens no pop-up
    virtual shell::GameModeTypes Event() const = 0;

    const engine::Sprite* icon = nullptr;
    utilities::types::LocalizationTerm nameTerm;
    int coins = 0;
};

class BonusZubosEvent final : public EventBonus {
public:
    static void Describe(engine::Fields<BonusZubosEvent>& fields);
    void GetBonus() override;
    std::string GetUniqueKey() const override { return "BonusZubosEvent"; }
    void Keep(rewards::KeptFields& kept) override;

private:
    shell::GameModeTypes Event() const override;
    shell::ZubosEventType type = shell::ZubosEventType::Town;
};

class BonusOddityEvent final : public EventBonus {
public:
    static void Describe(engine::Fields<BonusOddityEvent>& fields);
    void GetBonus() override;
    std::string GetUniqueKey() const override { return "BonusOddityEvent"; }
    void Keep(rewards::KeptFields& kept) override;

private:
    shell::GameModeTypes Event() const override;
    shell::OddityEventType type = shell::OddityEventType::Farm;
};

// The pause that a free round is followed by. No card has one: it ends if the game dies before the round has begun.
class EventPause final : public rewards::BaseBonus {
public:
    EventPause() = default;
    explicit EventPause(shell::GameModeTypes event) : event(event) {}
    static void Describe(engine::Fields<EventPause>& fields);
    void GetBonus() override;
    std::string GetUniqueKey() const override { return "EventPause"; }
    rewards::BonusLook GetLook() override { return {}; }
    void Keep(rewards::KeptFields& kept) override;

private:
    shell::GameModeTypes event = shell::GameModeTypes::Empty;
};

// The roulette's. It comes once.
class BonusAddGoldenEvent final : public EventBonus {
public:
    static void Describe(engine::Fields<BonusAddGoldenEvent>& fields);
    void GetBonus() override;
    bool ComesOnce() const override { return true; }
    std::string GetUniqueKey() const override { return "BonusAddGoldenEvent"; }

private:
    shell::GameModeTypes Event() const override { return shell::GameModeTypes::EventZubosTown; }
};

}
