/*
 * Sets how fast the joystick moves the player's hole, and switches the joystick on and off with
 * the round. StartActor subscribes to the events; they change the base speed or one of two
 * multipliers, and ApplySpeed joins the three into the joystick's speed. Level-ups build up in the
 * base speed, while a booster or an ability replaces its own multiplier. A reset goes in two
 * steps: ResetActor clears the multipliers, then PostResetActor restores the base speed and
 * applies it.
 */
#include "game/rounds/holes/player_speed_up.h"

#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/joystick.h"
#include "engine/storage/preferences.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::EventBus;
using shell::ApplicationController;
using shell::GameEvents;

void PlayerSpeedUp::Describe(engine::Fields<PlayerSpeedUp>& fields) {
    fields("base", &PlayerSpeedUp::_thisImage);
    fields("stick", &PlayerSpeedUp::_subStickImage);
}

void PlayerSpeedUp::StartActor() {
    // Must be found first: ApplySpeed and StartGame use it without a check.
    _thisJoystick = object.Get<engine::Joystick>();
    EventBus::Add(GameEvents::PlayerLevelUp, this, &PlayerSpeedUp::SpeedUp);
    EventBus::Add(GameEvents::PlayerSpeedUp, this, &PlayerSpeedUp::SpeedUp);
    EventBus::Add(GameEvents::StartSpeedUpAbility, this, &PlayerSpeedUp::StartSpeedUpAbility);
    EventBus::Add(GameEvents::StopSpeedUpAbility, this, &PlayerSpeedUp::StopSpeedUpAbility);
    EventBus::Add(GameEvents::GameOver, this, &PlayerSpeedUp::StopGame);
    EventBus::Add(GameEvents::Winner, this, &PlayerSpeedUp::StopGame);
    EventBus::Add(GameEvents::AddTime, this, &PlayerSpeedUp::StartGame);
    EventBus::Add(GameEvents::JoystickStatus, this, &PlayerSpeedUp::JoystickStatus);
    JoystickStatus();
    // The first round starts in the same way as those after a reset.
    PostResetActor();
}

void PlayerSpeedUp::SpeedUp() {
    // Each call builds on the one before: with a joint factor of 1.1, a base of 10 becomes 11 and
    // then 12.1. Only PostResetActor takes it back.
    _baseSpeed *= LocalInformation::round.place->holeSpeedUpKoef * boosters::BoostersController::SpeedKoef();
    ApplySpeed();
    const auto& player = LocalInformation::player;
    if (player) shell::MakeFrom(LocalInformation::round.place->prefabsContainer->playerLevelUp, &player->object);
}

// The faster the skin, the less the booster adds.
void PlayerSpeedUp::StartSpeedUpBooster(float multiplier) {
    const float skinSpeed = ApplicationController::run.skinsData->currentSkin().GetCurrentLevel().speed;
    // With a skin speed of 2 and a limit of 8 the part is 0.75, so a multiplier of 2 becomes 1.75.
    // A skin at the limit gains nothing. The limit is a divisor and must not be zero.
    const float part = 1 - skinSpeed / ApplicationController::run.settingsContainer->globalSpeedLimit;
    _speedBoosterMultiplier = 1 + part * (multiplier - 1);
    ApplySpeed();
}

void PlayerSpeedUp::StopSpeedUpBooster() {
    _speedBoosterMultiplier = 1;
    ApplySpeed();
}

// A second call replaces the first, and 1 means no ability. With a booster at 1.5 and an ability
// at 2 the hole goes at 2.5 times its base speed, not 3.
void PlayerSpeedUp::StartSpeedUpAbility(float multiplier) {
    _speedAbilityMultiplier = multiplier;
    ApplySpeed();
}

void PlayerSpeedUp::StopSpeedUpAbility() { StartSpeedUpAbility(1); }

// Boosters and abilities add their share of the base speed; they don't multiply each other.
void PlayerSpeedUp::ApplySpeed() { _thisJoystick->tmSpeed = _baseSpeed * (_speedBoosterMultiplier + _speedAbilityMultiplier - 1); }

// The speed is left alone, so when AddTime starts the game again the hole goes on as fast as
// before.
void PlayerSpeedUp::StopGame() { _thisJoystick->SetActivated(false); }

void PlayerSpeedUp::StartGame() { _thisJoystick->SetActivated(true); }

// Hidden, it still works.
void PlayerSpeedUp::JoystickStatus() {
    // The stored number is used directly as opacity: 0 makes both images invisible, and without a
    // stored value they are shown.
    const float alpha = static_cast<float>(engine::Preferences::GetInt(shell::PlayerPrefsController::Joystick, 1));
    for (const auto& image : {_thisImage, _subStickImage}) {
        if (image) image->SetTint({1, 1, 1, alpha});
    }
}

// The joystick keeps its old speed until PostResetActor applies the new one.
void PlayerSpeedUp::ResetActor() { _speedBoosterMultiplier = _speedAbilityMultiplier = 1; }

void PlayerSpeedUp::PostResetActor() {
    _baseSpeed = LocalInformation::round.place->playerStartSpeed;
    ApplySpeed();
    StartGame();  // the end of the last round has switched it off
}

}
