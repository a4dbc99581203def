/*
 * Keeps track of whether the player's hole is alive, immortal or a spirit. OnDead and OnRespawn
 * set the hole's own flag and the one in the round's task data together, so the two agree. On the
 * way back, Respawns activates the hole first, then calls OnRespawn and then DoPlayerImmortal.
 */
#include "engine/events/event_bus.h"
#include "engine/interface/joystick.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/skin_ability.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/prefabs_container.h"

// What happens around the player's hole being eaten.
namespace game::rounds {

using boosters::ActiveBoosters;
using engine::EventBus;
using services::AnalyticsTutorial;
using shell::GameEvents;
using shell::MakeFrom;

void PlayerControl::OnDead() {
    AnalyticsTutorial::Send("Player_dead_tutorial");
    LocalInformation::round.taskData.isIAmAlive = false;
    LocalInformation::round.taskData.playerWasKilled = true;
    _isLive = false;
    // Comes last, because a listener may bring him back within this call; a flag set after it
    // would mark a living hole as dead.
    wasEaten();
}

void PlayerControl::OnRespawn() {
    AnalyticsTutorial::Send("Player_respawn_tutorial");
    LocalInformation::round.taskData.isIAmAlive = true;
    _isLive = true;
    if (auto* const ability = TryGetAbility<skins::IOnRespawnSkinAbility>()) ability->Activate();
    // A spirit stays one when it comes back. Respawns has just switched the joystick on, so it has
    // to be switched off again here.
    if (_isSpirit) TurnIntoSpirit();
    // Needs _isLive to be true already, or the booster's draining would not start again.
    vampire.OnRespawn();
}

void PlayerControl::DoPlayerImmortal() {
    if (_isDestroyed || !object.IsActive()) return;
    // A new call starts the full time again. The stopped routine doesn't reach its end, where it
    // would remove its shield, so the old shield is destroyed here.
    _immortality.Stop();
    engine::Destroy(_shield.Get());
    _immortality = StartRoutine(StartImmortality());
}

engine::Routine PlayerControl::StartImmortality() {
    constexpr double seconds = 7;
    EventBus::Broadcast(GameEvents::StartImmortal);
    isStartImmortal = true;
    _shield = MakeFrom(LocalInformation::round.place->prefabsContainer->immortalEffect, &object);
    co_await engine::Seconds(seconds);
    EventBus::Broadcast(GameEvents::StopImmortal);
    isStartImmortal = false;
    engine::Destroy(_shield.Get());
}

// Also makes the hole live, so it can be called on a dead one. As OnRespawn calls it again for a
// spirit, becameSpirit can fire more than once.
void PlayerControl::TurnIntoSpirit() {
    _isSpirit = true;
    LocalInformation::round.taskData.isIAmAlive = true;
    _isLive = true;
    becameSpirit();
    boosters::ActiveBoosters::now.isAutoplay = true;
    if (const auto& joystick = LocalInformation::display.joystick) joystick->SetActivated(false);
}

}
