/*
 * Turns reward cards into events. A card first checks whether the player has events yet: if so,
 * EventStarter begins or extends the event that the subclass names through Event(), otherwise the
 * card pays its coins. The look of a card follows the same check, so it shows what it would give.
 * Subclasses then add what the player sees afterwards, a pop-up or a notice. EventPause stands
 * apart, as it ends a cooldown and gives nothing else.
 */
#include "game/events/cycle/event_bonuses.h"

#include "engine/localisation/localisation.h"
#include "game/events/cycle/event_starter.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "game/rewards/cards/kept_fields.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "game/shell/tutorial/tutorial_flow.h"
#include "game/shell/windows/notice.h"
#include "utilities/windows/windows_service.h"

namespace game::events {

using shell::GameModeTypes;

void EventBonus::Describe(engine::Fields<EventBonus>& fields) {
    fields("icon", &EventBonus::icon).Required();
    fields("name", &EventBonus::nameTerm);
    fields("coins", &EventBonus::coins).Range(0, 1000000);
}

bool EventBonus::IsOpen() { return shell::TutorialFlow::IsActiveObject(shell::TutorialObject::EventPopUp); }

void EventBonus::GetBonus() {
    // Event() and GetUniqueKey() come from the subclass, so one body serves all these cards and
    // the coins are booked under the key of the card itself.
    if (IsOpen()) EventStarter::StartEvent(Event());
    else rewards::BonusAddZubos(coins, GetUniqueKey()).GetBonus();
}

void EventBonus::TellWhere() const {
    if (IsOpen()) shell::Notice::Say("Events/OnTheMap", engine::Localisation::Translate(nameTerm.term));
}

void EventBonus::Keep(rewards::KeptFields& kept) { kept("coins", coins); }

rewards::BonusLook EventBonus::GetLook() {
    // This has to branch as GetBonus does, or a card would show an event and pay coins.
    if (IsOpen()) return {.icon = icon, .term = nameTerm.term};
    return rewards::BonusAddZubos(coins).GetLook();
}

void BonusZubosEvent::Describe(engine::Fields<BonusZubosEvent>& fields) {
    fields("type", &BonusZubosEvent::type);
    fields.Include<EventBonus>();
}

GameModeTypes BonusZubosEvent::Event() const {
    // Every value other than Town leads to the castle.
    return type == shell::ZubosEventType::Town ? GameModeTypes::EventZubosTown : GameModeTypes::EventZubosCastle;
}

void BonusZubosEvent::GetBonus() {
    EventBonus::GetBonus();
    // When coins were paid there is no event to present, so the daily rewards stay open.
    if (!IsOpen()) return;
    utilities::windows::WindowsService::Hide<rewards::DailyRewardsPopup>();
    // Comes after the base call, so the event already runs when listeners of presented hear of it.
    EventStarter::presented(Event());
}

void BonusZubosEvent::Keep(rewards::KeptFields& kept) {
    // The base keeps the coins and this class adds its variant, so both calls are needed to
    // rebuild the card.
    EventBonus::Keep(kept);
    kept("type", type);
}

void BonusOddityEvent::Describe(engine::Fields<BonusOddityEvent>& fields) {
    fields("type", &BonusOddityEvent::type);
    fields.Include<EventBonus>();
}

GameModeTypes BonusOddityEvent::Event() const {
    // The number of the type is used as the offset from the first oddity mode: type 2 gives first
    // + 2. The two enums must therefore keep the same order.
    return static_cast<GameModeTypes>(shell::oddityEvents.first + static_cast<int>(type));
}

void BonusOddityEvent::GetBonus() {
    EventBonus::GetBonus();
    // Says nothing if coins were paid, because TellWhere checks IsOpen itself.
    TellWhere();
}

void BonusOddityEvent::Keep(rewards::KeptFields& kept) {
    EventBonus::Keep(kept);
    kept("type", type);
}

void EventPause::Describe(engine::Fields<EventPause>& fields) { fields("event", &EventPause::event); }

void EventPause::GetBonus() {
    // Stopping a cooldown writes Enabled without looking at the old state. Without this check, an
    // event that has ended in the meantime would run again.
    if (EventModesPrefs::LoadEventState(event) == GameEventState::Cooldown) EventStarter::StopEventCooldown(event);
}

void EventPause::Keep(rewards::KeptFields& kept) { kept("event", event); }

void BonusAddGoldenEvent::Describe(engine::Fields<BonusAddGoldenEvent>& fields) {
    fields.Include<EventBonus>();
}

void BonusAddGoldenEvent::GetBonus() {
    EventBonus::GetBonus();
    TellWhere();
    // The card comes once, so it leaves the roulette whether it gave the event or coins.
    rewards::RouletteController::Remove(GetUniqueKey());
}

}
