/*
 * Removes finished effects: one kind when its particles are gone, the other after a delay or once
 * the freeze booster ends, whichever comes first.
 */
#include "game/rounds/short_effect.h"

#include "engine/drawing/particles.h"
#include "engine/objects/object.h"
#include "game/boosters/active_boosters.h"

namespace game::rounds {

void ShortEffect::OnFrame() {
    if (engine::Particles::HasFinished(object)) engine::Destroy(&object);
}

void DestroyParticle::OnStarted() {
    const auto* const particles = object.Get<engine::Particles>();
    // Without particles, or unless told to use their duration, the booster's multiplier serves as
    // the delay.
    engine::DestroyAfter(&object, selfDuration && particles ? particles->duration : boosters::FreezeBooster::multiplier);
}

void DestroyParticle::OnFrame() {
    if (!boosters::FreezeBooster::isActive) engine::Destroy(&object);
}

}
