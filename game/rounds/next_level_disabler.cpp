/*
 * Has OnNextLevel called at the NextLevel event, from the component's creation on.
 */
#include "game/rounds/next_level_disabler.h"

#include "engine/events/event_bus.h"
#include "game/rounds/game_events.h"

namespace game::rounds {

void NextLevelDisabler::OnCreated() { engine::EventBus::Add(GameEvents::NextLevel, this, &NextLevelDisabler::OnNextLevel); }

}
