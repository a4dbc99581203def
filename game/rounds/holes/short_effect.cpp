#include "game/rounds/holes/short_effect.h"

#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/objects/object.h"
#include "game/boosters/active_boosters.h"
#include "game/shell/names/game_events.h"

namespace game::rounds {

using boosters::ActiveBoosters;

void ShortEffect::OnCreated() {
    engine::EventBus::Add(shell::GameEvents::ToNextLevelOnCurrentScene, this, &ShortEffect::End);
}

void ShortEffect::OnFrame() {
    if (engine::Particles::HasFinished(object)) End();
}

void ShortEffect::End() { engine::Destroy(&object); }

void DestroyParticle::OnStarted() {
    const auto* const particles = object.Get<engine::Particles>();
    engine::DestroyAfter(&object, selfDuration && particles ? particles->duration : ActiveBoosters::now.freeze.multiplier);
}

void DestroyParticle::OnFrame() {
    if (!ActiveBoosters::now.freeze.isActive) engine::Destroy(&object);
}

}
