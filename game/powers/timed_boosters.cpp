/*
 * Switches the effects of the timed boosters on and off. Start and Stop are pairs that mostly just
 * set shared state, in ActiveBoosters::now or on the player, and broadcast events for others to
 * act on. Speed goes through a component on the joystick's object instead, and the magnet runs a
 * routine of its own that pulls at food again and again. The player or the joystick may be
 * missing, so they are checked at each use.
 */
#include "game/powers/timed_boosters.h"

#include "engine/events/event_bus.h"
#include "engine/interface/joystick.h"
#include "game/boosters/active_boosters.h"
#include "game/powers/abilities/aura_abilities.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/player_speed_up.h"
#include "game/rounds/local_information.h"
#include "game/rounds/skin_ability.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"

namespace game::powers {

using boosters::ActiveBoosters;
using engine::EventBus;
using rounds::LocalInformation;
using shell::GameEvents;

namespace {

rounds::PlayerSpeedUp* Speed() {
    const auto& joystick = LocalInformation::display.joystick;
    return joystick ? joystick->object.Get<rounds::PlayerSpeedUp>() : nullptr;
}

// The caller names the sound by a pointer to member, so the check for a missing container is
// needed only here.
void Play(shell::Sound shell::BoostersSounds::*sound) {
    const shell::SoundsContainer* const sounds = shell::ApplicationController::run.soundsController;
    if (sounds) shell::AudioSystemExtension::Play(sounds->boostersSounds.*sound);
}

}

void SpeedBooster::Start() {
    Play(&shell::BoostersSounds::speed);
    if (auto* const speed = Speed()) speed->StartSpeedUpBooster(config.multiplier);
}
void SpeedBooster::Stop() {
    if (auto* const speed = Speed()) speed->StopSpeedUpBooster();
}

// The pointer to the skin's ability level turns into the answer: null means that the skin doesn't
// do it.
bool FreezeBooster::SkinDoesIt() const { return rounds::TryGetAbility<FreezeAbilityConfig::Level>(); }
void FreezeBooster::Start() {
    Play(&shell::BoostersSounds::freeze);
    // Written before the event, so that listeners find the multiplier in place.
    ActiveBoosters::now.freeze = {true, config.multiplier};
    EventBus::Broadcast(GameEvents::StartFreeze);
}
void FreezeBooster::Stop() {
    ActiveBoosters::now.freeze.isActive = false;
    EventBus::Broadcast(GameEvents::StopFreeze);
}

// What pulls itself (see ObjScore) reaches as far.
void MagnetoBooster::MagnetoEffect(float radius, float speed) {
    const auto& player = LocalInformation::player;
    if (!player) return;
    const engine::Vec3 middle = player->transform.Position();
    const float scale = player->transform.WorldScale().x;
    for (const rounds::FoodModel& model : LocalInformation::round.foodModels) {
        if (!model.isLive || !model.food) continue;
        // Ends the whole search, not just this step: it relies on the models being ordered by
        // rising level. In another order, food that could be eaten would be left out after the
        // first one too large.
        if (model.level > LocalInformation::round.playerLevel()) return;
        const engine::Vec3 way = model.food->getPosition() - middle;
        if (glm::dot(way, way) < radius * scale * scale) model.food->Magneto(radius, speed);
    }
}

void MagnetoBooster::Start() {
    Play(&shell::BoostersSounds::magneto);
    // On a small location a radius of 8 becomes 6 with the plain magnet's 0.75; the super magnet
    // returns 1 and keeps 8.
    const float part = shell::ApplicationController::run.isLargeLocation() ? 1 : partOnSmallLocations();
    // The routine has no end of its own, so the handle must be kept; Stop and the destructor both
    // use it.
    pulses = engine::StartPersistentRoutine(Pulse(config.radius * part, config.speed * part));
}
engine::Routine MagnetoBooster::Pulse(float radius, float speed) {
    // The first pull comes at once, the others 0.3 seconds apart. Being static and holding just
    // two numbers, the routine doesn't touch the booster that started it.
    while (true) {
        MagnetoEffect(radius, speed);
        co_await engine::Seconds(0.3);
    }
}
void MagnetoBooster::Stop() {
    pulses.Stop();
    EventBus::Broadcast(GameEvents::StopMagneto);
}

void RewardUpBooster::Start() {
    Play(&shell::BoostersSounds::reward);
    ActiveBoosters::now.rewardUp = {true, config.multiplier};
}
void RewardUpBooster::Stop() { ActiveBoosters::now.rewardUp.isActive = false; }

void ImmortalBooster::Start() {
    Play(&shell::BoostersSounds::immortal);
    if (const auto& player = LocalInformation::player) player->isImmortal = true;
    EventBus::Broadcast(GameEvents::StartImmortal);
    EventBus::Broadcast(GameEvents::StartImmortalBooster);
}
void ImmortalBooster::Stop() {
    if (const auto& player = LocalInformation::player) player->isImmortal = false;
    EventBus::Broadcast(GameEvents::StopImmortalBooster);
}

bool VampireBooster::SkinDoesIt() const { return rounds::TryGetAbility<VampireAbilityConfig::Level>(); }
void VampireBooster::Start() {
    // Score and radius are stored first, as StartVampire itself carries neither of them.
    ActiveBoosters::now.vampire = {config.score, config.radius};
    EventBus::Broadcast(GameEvents::StartVampire);
}
// Also ends the beams of MagicBeamDeceleration, which listen for this event.
void VampireBooster::Stop() { EventBus::Broadcast(GameEvents::StopVampire); }

bool AutoplayBooster::CanActivate() const { return !LocalInformation::player || !LocalInformation::player->isSpirit(); }
void AutoplayBooster::Start() { ActiveBoosters::now.isAutoplay = true; }
void AutoplayBooster::Stop() {
    const auto& player = LocalInformation::player;
    // A player who has become a spirit meanwhile goes on steering itself, so the flag must outlast
    // the booster then.
    if (!player || !player->isSpirit()) ActiveBoosters::now.isAutoplay = false;
}

}
