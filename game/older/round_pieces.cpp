/*
 * Ties small actions to moments of a round: an event, a reset, an object's start or a frame. The
 * resettable parts wait for ResetActor and then PostResetActor from outside. FrostEffect and
 * TornadoEffect act only under a parent tagged Player. The freeze state in ActiveBoosters::now is
 * shared: FrostEffect switches it on, and DestroyParticle removes its object once it is off.
 */
#include "game/older/round_pieces.h"

#include "engine/drawing/animator.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/light.h"
#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/maths/random.h"
#include "game/boosters/active_boosters.h"
#include "game/powers/timed_boosters.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/prefabs_container.h"

namespace game::older {

using boosters::ActiveBoosters;

namespace {

// A look on a menu's tray or on a helper does nothing.
bool IsOnPlayer(const engine::Object& look) { return look.Parent() && look.Parent()->tag == "Player"; }

}

void NextLevelDisabler::OnCreated() { engine::EventBus::Add(shell::GameEvents::NextLevel, this, &NextLevelDisabler::OnNextLevel); }

// The animator stays off until PostResetActor, so the decoration stands still in between. An
// object without an animator gets one.
void AnimationResettableActor::ResetActor() {
    auto& animation = object.GetOrAdd<engine::Animator>();
    animation.Reset();
    animation.SetEnabled(false);
}

void AnimationResettableActor::PostResetActor() { object.GetOrAdd<engine::Animator>().SetEnabled(true); }

// The place is relative to the parent, so if the parent has moved since, the object returns to its
// spot beside it.
void LocalPositionResetter::OnCreated() { _localPosition = transform.LocalPosition(); }

void LocalPositionResetter::StartReset() { transform.SetLocalPosition(_localPosition); }

void DestroyParticle::OnStarted() {
    const auto* const particles = object.Get<engine::Particles>();
    // The booster's multiplier serves as seconds here, also when selfDuration is set but the
    // object has no particles.
    engine::DestroyAfter(&object, selfDuration && particles ? particles->duration : ActiveBoosters::now.freeze.multiplier);
}

void DestroyParticle::OnFrame() {
    // The freeze must be active before this object's first frame, or the object is removed at
    // once.
    if (!ActiveBoosters::now.freeze.isActive) engine::Destroy(&object);
}

void CameraCopyFieldOfView::Describe(engine::Fields<CameraCopyFieldOfView>& fields) {
    fields("_cameraSource", &CameraCopyFieldOfView::_cameraSource);
}

void CameraCopyFieldOfView::OnLateFrame() {
    if (_cameraSource) object.Get<engine::Camera>()->fieldOfView = _cameraSource->fieldOfView;
}

void RandomColor::Describe(engine::Fields<RandomColor>& fields) {
    fields("lightObject", &RandomColor::lightObject);
    fields("colorList", &RandomColor::colorList);
}

void RandomColor::OnStarted() {
    // An empty list leaves the light in its own colour, as there is nothing to pick from.
    if (lightObject && !colorList.empty()) lightObject->color = engine::Random::Pick(colorList);
}

void FrostEffect::OnStarted() {
    if (IsOnPlayer(object)) StartRoutine(Freeze());
}

engine::Routine FrostEffect::Freeze() {
    co_await engine::Seconds(1);
    // Set before the event is sent, so a listener that reads the flag finds it on.
    ActiveBoosters::now.freeze.isActive = true;
    engine::EventBus::Broadcast(shell::GameEvents::StartFreeze);
}

void TornadoEffect::OnStarted() {
    if (!IsOnPlayer(object)) return;
    // Needs a round with a place. The effect is made under the parent, beside this object and not
    // below it.
    _particle = shell::MakeFrom(rounds::LocalInformation::round.place->prefabsContainer->magnetoEffect, object.Parent());
    StartRoutine(Pull());
}

engine::Routine TornadoEffect::Pull() {
    // Pulls at once and then every 0.3 seconds. The loop has no end of its own and runs until the
    // routine is stopped.
    while (true) {
        powers::MagnetoBooster::MagnetoEffect(2, 5);
        co_await engine::Seconds(0.3);
    }
}

}
