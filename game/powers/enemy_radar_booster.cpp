/*
 * Keeps the radar lines up to date while the booster runs. Start launches Look, which has
 * RadarLines search around again and again until Stop ends it.
 */
#include "game/powers/enemy_radar_booster.h"

#include "game/powers/abilities/aura_abilities.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/mode_handler.h"
#include "game/rounds/skin_ability.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::powers {

EnemyRadarBooster::EnemyRadarBooster(const boosters::BosterConfig& numbers)
    : BoosterWith(numbers), lines(shell::ApplicationController::run.prefabs->botRadarEffect) {}

bool EnemyRadarBooster::SkinDoesIt() const { return rounds::TryGetAbility<EnemyRadarAbilityConfig::Level>(); }

void EnemyRadarBooster::Start() { looking = engine::StartPersistentRoutine(Look()); }

void EnemyRadarBooster::Stop() {
    // The routine goes first, else a later look could draw the lines again after they were
    // cleared.
    looking.Stop();
    lines.Clear();
}

engine::Routine EnemyRadarBooster::Look() {
    const float reach = rounds::LocalInformation::round.rules->radarReach();
    while (true) {
        // The config scales the reach of the mode: 20 with a radius of 1.5 looks 30 far.
        lines.LookAround(reach * config.radius);
        co_await engine::Seconds(0.5);
    }
}

}
