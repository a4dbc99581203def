#include "game/events/cycle/event_bonuses.h"

#include "engine/storage/preferences.h"
#include "game/events/cycle/event_starter.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "utilities/windows/windows_service.h"

namespace game::events {

using shell::GameModeTypes;

void EventBonus::GetBonus() { EventStarter::StartEvent(Event()); }

void BonusZubosEvent::Describe(engine::Fields<BonusZubosEvent>& fields) {
    fields("type", &BonusZubosEvent::type);
    fields("icon", &BonusZubosEvent::icon).Required();
    fields("name", &BonusZubosEvent::nameTerm);
}

GameModeTypes BonusZubosEvent::Event() const {
    return type == shell::ZubosEventType::Town ? GameModeTypes::EventZubosTown : GameModeTypes::EventZubosCastle;
}

void BonusZubosEvent::GetBonus() {
    EventBonus::GetBonus();
    utilities::windows::WindowsService::Hide<rewards::DailyRewardsPopup>();
    EventStarter::presented(Event());
}

void BonusOddityEvent::Describe(engine::Fields<BonusOddityEvent>& fields) {
    fields("type", &BonusOddityEvent::type);
    fields("icon", &BonusOddityEvent::icon).Required();
    fields("name", &BonusOddityEvent::nameTerm);
}

GameModeTypes BonusOddityEvent::Event() const {
    return static_cast<GameModeTypes>(static_cast<int>(GameModeTypes::EventOddityFarm) + static_cast<int>(type));
}

void BonusAddGoldenEvent::Describe(engine::Fields<BonusAddGoldenEvent>& fields) {
    fields("icon", &BonusAddGoldenEvent::icon).Required();
    fields("name", &BonusAddGoldenEvent::nameTerm);
}

void BonusAddGoldenEvent::GetBonus() {
    EventBonus::GetBonus();
    engine::Preferences::Flush();
}

}
