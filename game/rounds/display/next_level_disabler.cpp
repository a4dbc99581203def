/*
 * Hides its object at an event; the listener is added once, at creation.
 */
#include "game/rounds/display/next_level_disabler.h"

#include "engine/events/event_bus.h"
#include "game/shell/names/game_events.h"

namespace game::rounds {

void NextLevelDisabler::OnCreated() { engine::EventBus::Add(shell::GameEvents::NextLevel, this, &NextLevelDisabler::OnNextLevel); }

}
