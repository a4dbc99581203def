/*
 * Destroys its object once its particles have finished, which it checks each frame, or earlier
 * when the event for the next level on the current scene arrives.
 */
#include "game/rounds/holes/short_effect.h"

#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/objects/object.h"
#include "game/shell/names/game_events.h"

namespace game::rounds {

void ShortEffect::OnCreated() {
    engine::EventBus::Add(shell::GameEvents::ToNextLevelOnCurrentScene, this, &ShortEffect::End);
}

void ShortEffect::OnFrame() {
    if (engine::Particles::HasFinished(object)) End();
}

void ShortEffect::End() { engine::Destroy(&object); }

}
