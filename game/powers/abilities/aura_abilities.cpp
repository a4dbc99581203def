/*
 * Runs abilities that act around the player by themselves once `Activate` is called. Three of them
 * loop on the player's hole and end with it, so `Activate` stops what is left of the old loop and
 * begins a new one. The rifts loop on the game manager instead and go on while the hole is off the
 * map. The vampire hands its work to the player, and the freeze sets the shared booster state
 * once, which also makes the decelerator pause.
 */
#include "game/powers/abilities/aura_abilities.h"

#include "engine/events/event_bus.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/powers/magic_beam_deceleration.h"
#include "game/powers/timed_boosters.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"

namespace game::powers {

using boosters::ActiveBoosters;
using rounds::LocalInformation;

void VampireAbilityConfig::Describe(engine::Fields<VampireAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("radiusMultiplier", &VampireAbilityConfig::radiusMultiplier).Range(0, 100);
    fields("scoreMultiplier", &VampireAbilityConfig::scoreMultiplier).Range(0, 1000);
}
std::vector<Row> VampireAbilityConfig::GetRows(int level) const {
    return {{rows::stolenPoints, At(scoreMultiplier, level)}, {rows::reach, At(radiusMultiplier, level)}};
}

void VampireAbilityConfig::Level::Activate() {
    if (const auto& player = LocalInformation::player) {
        player->vampire.StartDraining(Now(config.scoreMultiplier), Now(config.radiusMultiplier), [this] { Activated(); });
    }
}
// The draining was given a callback that points to this ability, so it is called off before the
// ability goes. The player may be gone by then, hence the check.
VampireAbilityConfig::Level::~Level() {
    if (const auto& player = LocalInformation::player) player->vampire.StopFindVampireEnemy();
}

void DeceleratorAbilityConfig::Describe(engine::Fields<DeceleratorAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("radiusMultiplier", &DeceleratorAbilityConfig::radiusMultiplier).Range(0, 100);
    fields("freezeMultiplier", &DeceleratorAbilityConfig::freezeMultiplier).Range(0, 1);
}
std::vector<Row> DeceleratorAbilityConfig::GetRows(int level) const {
    return {{rows::slower, At(freezeMultiplier, level)}, {rows::reach, At(radiusMultiplier, level)}};
}

void DeceleratorAbilityConfig::Level::Activate() {
    // Without the stop, activating twice would leave two loops looking at once.
    looking.Stop();
    looking = BeginOnHole(LookAround());
}

engine::Routine DeceleratorAbilityConfig::Level::LookAround() {
    while (true) {
        // While a freeze is on, the left side ends the test and no rival is slowed. The sign lasts
        // 0.8 s and a look comes every 0.5 s, so it stays up as long as somebody is near.
        if (!ActiveBoosters::now.freeze.isActive && SlowRivals()) Activated();
        co_await engine::Seconds(0.5);
    }
}

bool DeceleratorAbilityConfig::Level::SlowRivals() const {
    // Looks are 0.5 s apart, so a rival in reach is slowed anew about 0.1 s before the last
    // slowing would end. Keep this above the wait in `LookAround`, or rivals would speed up
    // between looks.
    constexpr float lasts = 0.6f;  // until after the next look
    const rounds::PlayerControl& player = *LocalInformation::player;
    const float reach = player.transform.LocalScale().x * Now(config.radiusMultiplier);
    bool isAnybodyNear = false;
    for (const engine::Ref<rounds::Enemy>& rival : LocalInformation::round.enemies) {
        // The list may hold rivals that are gone or switched off.
        if (!rival || !rival->object.IsActive()) continue;
        // The reach grows with the hole: at scale 2 and multiplier 3 it is 6, and a rival at
        // exactly 6 is out of it.
        if (glm::distance(rival->transform.Position(), player.transform.Position()) >= reach) continue;
        rival->TempDecelerate(lasts, Now(config.freezeMultiplier));
        MagicBeamDeceleration::TieTo(*rival, Now(config.radiusMultiplier));
        isAnybodyNear = true;
    }
    return isAnybodyNear;
}

void EnemyRadarAbilityConfig::Describe(engine::Fields<EnemyRadarAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("radius", &EnemyRadarAbilityConfig::radius).Range(0, 100);
    fields("line", &EnemyRadarAbilityConfig::line).Required();
}
std::vector<Row> EnemyRadarAbilityConfig::GetRows(int level) const { return {{rows::reach, At(radius, level)}}; }

void EnemyRadarAbilityConfig::Level::Activate() {
    // The lines of the last activation go before the new loop takes its first look.
    lines.Clear();
    looking.Stop();
    looking = BeginOnHole(LookAround());
}

engine::Routine EnemyRadarAbilityConfig::Level::LookAround() {
    while (true) {
        // Comes again with each look that finds something. The sign is not doubled, since
        // `Activated` keeps one that is still up.
        if (lines.LookAround(Now(config.radius))) Activated(true);
        co_await engine::Seconds(0.5);
    }
}

void MagnetoAbilityConfig::Describe(engine::Fields<MagnetoAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("radiusMultiplier", &MagnetoAbilityConfig::radiusMultiplier).Range(0, 100);
    fields("speedMultiplier", &MagnetoAbilityConfig::speedMultiplier).Range(0, 100);
}
std::vector<Row> MagnetoAbilityConfig::GetRows(int level) const { return {{rows::reach, At(radiusMultiplier, level)}}; }

void MagnetoAbilityConfig::Level::Activate() {
    pulses.Stop();
    pulses = BeginOnHole(Pulse());
    Activated(true);
}

engine::Routine MagnetoAbilityConfig::Level::Pulse() {
    while (true) {
        // The numbers are passed with each pulse, and the pull is renewed every 0.3 s for as long
        // as the hole lasts.
        MagnetoBooster::MagnetoEffect(Now(config.radiusMultiplier), Now(config.speedMultiplier));
        co_await engine::Seconds(0.3);
    }
}

void FreezeAbilityConfig::Describe(engine::Fields<FreezeAbilityConfig>& fields) { fields.Include<AbilityConfig>(); }
std::vector<Row> FreezeAbilityConfig::GetRows(int) const { return {{rows::timesSlower, GetActualBoosterFreezePower()}}; }

// Takes the level of the freeze booster, not of the ability, so the ability grows with the booster
// and its row is the same at each ability level. A config of another type gives 1, a factor that
// changes nothing. A level outside the list makes `at` throw.
float FreezeAbilityConfig::GetActualBoosterFreezePower() {
    using boosters::BoostersController;
    const auto* const booster = boosters::BoosterParameters::LoadFromResources(shell::BoosterType::Freeze);
    const int level = BoostersController::GetBoosterLevelIndex(shell::BoosterType::Freeze);
    const auto* const numbers = dynamic_cast<const boosters::FreezeBoosterConfig*>(booster->configs.at(level).get());
    return numbers ? numbers->multiplier : 1;
}

void FreezeAbilityConfig::Level::Activate() {
    // Set before the broadcast, so that listeners already find the freeze and its power.
    ActiveBoosters::now.freeze = {true, FreezeAbilityConfig::GetActualBoosterFreezePower()};
    engine::EventBus::Broadcast(shell::GameEvents::StartFreeze);
    Activated(true);
}

void RiftAbilityConfig::Describe(engine::Fields<RiftAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("duration", &RiftAbilityConfig::duration).Range(0, 100);
    fields("delayBetween", &RiftAbilityConfig::delayBetween).Range(0, 100);
    fields("radius", &RiftAbilityConfig::radius).Range(0, 10);
    fields("amount", &RiftAbilityConfig::amount).Range(0, 6);
    fields("rain", &RiftAbilityConfig::rain);
}
std::vector<Row> RiftAbilityConfig::GetRows(int level) const {
    return {{rows::reach, At(radius, level)}, {rows::holes, At(amount, level)}};
}

void RiftAbilityConfig::Level::Activate() {
    waves.Stop();
    // A stopped loop does not reach its own `RemoveHoles`, so the holes of its last wave are taken
    // away here.
    holes.RemoveHoles();
    waves = Begin(DropWaves());
    Activated(true);
}

engine::Routine RiftAbilityConfig::Level::DropWaves() {
    co_await engine::Seconds(2);
    while (true) {
        // Only the whole part of the amount counts: 2.9 asks for 2 holes. Creation is awaited, so
        // the duration runs from its end. With a duration of 5 and a delay of 10, the holes stay 5
        // s and the next wave begins 10 s after they are removed.
        co_await holes.CreateHoles(Now(config.radius), NowWhole(config.amount));
        co_await engine::Seconds(Now(config.duration));
        holes.RemoveHoles();
        co_await engine::Seconds(Now(config.delayBetween));
    }
}

}
