/*
 * Two abilities that make the player faster for a while. A lucky Activate begins a routine that
 * broadcasts the start with the speed coefficient, waits, and broadcasts the stop. SpeedUp waits
 * for a fixed time, while SpeedUpLvlUp counts down a field that later activations can add to.
 */
#include "game/powers/abilities/timed_abilities.h"

#include "engine/events/event_bus.h"
#include "engine/time/time.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"

namespace game::powers {

using engine::EventBus;
using rounds::LocalInformation;
using shell::GameEvents;

void SpeedUpAbilityConfig::Describe(engine::Fields<SpeedUpAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &SpeedUpAbilityConfig::chance).Range(0, 1);
    fields("speedCoefficient", &SpeedUpAbilityConfig::speedCoefficient).Range(1, 10);
    fields("duration", &SpeedUpAbilityConfig::duration).Range(0, 600);
}
std::vector<Row> SpeedUpAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::timesAsFast, At(speedCoefficient, level)}};
}

void SpeedUpAbilityConfig::Level::Activate() {
    if (IsLucky()) Begin(Run());
}

// The coefficient goes out with the start event only; the stop event carries none.
engine::Routine SpeedUpAbilityConfig::Level::Run() {
    EventBus::Broadcast(GameEvents::StartSpeedUpAbility, Now(config.speedCoefficient));
    Activated(true);
    co_await engine::Seconds(Now(config.duration));
    Deactivated();
    EventBus::Broadcast(GameEvents::StopSpeedUpAbility);
}

void SpeedUpLvlUpAbilityConfig::Describe(engine::Fields<SpeedUpLvlUpAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &SpeedUpLvlUpAbilityConfig::chance).Range(0, 1);
    fields("speedCoefficient", &SpeedUpLvlUpAbilityConfig::speedCoefficient).Range(1, 10);
    fields("duration", &SpeedUpLvlUpAbilityConfig::duration).Range(0, 600);
}
std::vector<Row> SpeedUpLvlUpAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::timesAsFast, At(speedCoefficient, level)}};
}

// An unlucky call leaves a run in progress as it is, with the time it had left.
void SpeedUpLvlUpAbilityConfig::Level::Activate() {
    if (!IsLucky()) return;
    const bool isRunning = running.IsRunning();
    // Time adds up only during a run: with 4 seconds left and a duration of 6 there are 10.
    // Otherwise the old value is dropped, as the countdown may have ended a little below zero.
    timeToEnd = (isRunning ? timeToEnd : 0) + Now(config.duration);
    // A run in progress reads timeToEnd each frame and so picks up the added time. A second
    // routine would count the same field down twice as fast and broadcast the start again.
    if (!isRunning) running = Begin(Run());
}

engine::Routine SpeedUpLvlUpAbilityConfig::Level::Run() {
    EventBus::Broadcast(GameEvents::StartSpeedUpAbility, Now(config.speedCoefficient));
    Activated(true);
    for (; timeToEnd > 0; timeToEnd -= engine::Time::FrameTime()) co_await engine::NextFrame();
    Deactivated();
    EventBus::Broadcast(GameEvents::StopSpeedUpAbility);
}

}
