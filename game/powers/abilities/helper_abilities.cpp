/*
 * Four abilities that put clones of the player, or the player as a spirit, on the side of the
 * player. The hooks roll IsLucky, and three of the abilities then start a routine that waits for
 * the lifetime and bursts what it made. RevengeSpirit has no such routine: it keeps a reference to
 * its clone instead and gives it a time of immortality. Clones are held by references that are
 * tested before use, since a clone can be gone before its time is up.
 */
#include "game/powers/abilities/helper_abilities.h"

#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/lights.h"

namespace game::powers {

using rounds::LocalInformation;
using rounds::PlayerClone;

void TeamAbilityConfig::Describe(engine::Fields<TeamAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &TeamAbilityConfig::chance).Range(0, 1);
    fields("clonesAmount", &TeamAbilityConfig::clonesAmount).Range(0, 6);
    fields("lifetime", &TeamAbilityConfig::lifetime).Range(0, 600);
}
std::vector<Row> TeamAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::helpers, At(clonesAmount, level)}};
}

// One roll decides for the whole group. Activated(true) is matched by Deactivated in Accompany,
// once the lifetime is over.
void TeamAbilityConfig::Level::Activate() {
    if (!IsLucky()) return;
    Begin(Accompany());
    Activated(true);
}

// The clones come one by one, 0.2 seconds apart, and leave together. With 3 clones they come at
// 0.2, 0.4 and 0.6 seconds, and the lifetime counts from 0.8. With a lifetime of 10 they burst at
// 10.8, so the first one has been there longest.
engine::Routine TeamAbilityConfig::Level::Accompany() {
    constexpr float pause = 0.2f;
    co_await engine::Seconds(pause);
    std::vector<engine::Ref<PlayerClone>> children;
    for (int i = 0; i < NowWhole(config.clonesAmount); ++i) {
        children.emplace_back(PlayerClone::CreateClone(PlayerClone::StartSize(0), 0));
        co_await engine::Seconds(pause);
    }
    co_await engine::Seconds(Now(config.lifetime));
    Deactivated();
    // Some may have gone during the wait, so only those still there are burst.
    for (const engine::Ref<PlayerClone>& child : children) {
        if (child) child->Burst();
    }
}

void Team2AbilityConfig::Describe(engine::Fields<Team2AbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &Team2AbilityConfig::chance).Range(0, 1);
    fields("lifetime", &Team2AbilityConfig::lifetime).Range(0, 600);
}
std::vector<Row> Team2AbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::seconds, At(lifetime, level)}};
}

void Team2AbilityConfig::Level::Activate() {
    if (!IsLucky()) return;
    Activated(true);
    // Whole division: level 5 gives a helper of level 2, and level 1 gives one of level 0. The
    // level is read now, so growth during the lifetime doesn't change this helper.
    Begin(Accompany(LocalInformation::round.playerLevel() / 2));
}

// The start size is derived from the same level that the clone gets, so that the two fit together.
engine::Routine Team2AbilityConfig::Level::Accompany(int cloneLevel) {
    const engine::Ref<PlayerClone> child = PlayerClone::CreateClone(PlayerClone::StartSize(cloneLevel), cloneLevel);
    co_await engine::Seconds(Now(config.lifetime));
    Deactivated();
    if (child) child->Burst();
}

void RecruitingAbilityConfig::Describe(engine::Fields<RecruitingAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &RecruitingAbilityConfig::chance).Range(0, 1);
    fields("lifetime", &RecruitingAbilityConfig::lifetime).Range(0, 600);
}
std::vector<Row> RecruitingAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::seconds, At(lifetime, level)}};
}

bool RecruitingAbilityConfig::Level::Activate(rounds::Enemy& enemy) {
    if (!IsLucky()) return false;
    // It is still whole: its look, level and size are the recruit's.
    Begin(Serve(PlayerClone::CreateClone(enemy.transform.LocalScale().x, enemy.level, enemy.skinTemplate())));
    Activated();
    return true;
}

// The reference is taken by value, so the routine has its own copy through the wait. A recruit
// that is gone by then is passed over.
engine::Routine RecruitingAbilityConfig::Level::Serve(engine::Ref<PlayerClone> recruit) {
    co_await engine::Seconds(Now(config.lifetime));
    if (recruit) recruit->Burst();
}

void RevengeSpiritAbilityConfig::Describe(engine::Fields<RevengeSpiritAbilityConfig>& fields) {
    fields.Include<AbilityConfig>();
    fields("chance", &RevengeSpiritAbilityConfig::chance).Range(0, 1);
    fields("immortalTime", &RevengeSpiritAbilityConfig::immortalTime).Range(0, 600);
    fields("lightColor", &RevengeSpiritAbilityConfig::lightColor);
}
std::vector<Row> RevengeSpiritAbilityConfig::GetRows(int level) const {
    return {{rows::chance, At(chance, level)}, {rows::secondsAsGhost, At(immortalTime, level)}};
}

// Needs a player to be set, since it is dereferenced before the roll. Returns false without luck,
// or if the player is a spirit already, so one spirit can't lead to another. If the game isn't
// over, the player stays as he is and a clone is left behind; otherwise he turns into the spirit
// himself.
bool RevengeSpiritAbilityConfig::Level::Activate(rounds::Enemy& killer, bool isGameOver) {
    rounds::PlayerControl& player = *LocalInformation::player;
    if (!IsLucky() || player.isSpirit()) return false;
    if (!isGameOver) {
        // A clone that is still around is kept and no second one is made, yet the answer is true
        // all the same.
        if (!_clone) SpawnClone();
        return true;
    }
    player.DoPlayerImmortal();
    player.TurnIntoSpirit();
    killer.CreateDeathEffect(player.transform.Position(), player.transform.LocalScale());
    // The light is optional: without one the rest still happens.
    if (const auto& light = LocalInformation::lightColor) light->ChangeColor(config.lightColor);
    Activated(true);
    return true;
}

// Copies the size and level that the player has at this moment. The reference is kept in the
// field, as Activate looks there to see whether a clone is still around.
void RevengeSpiritAbilityConfig::Level::SpawnClone() {
    const rounds::PlayerControl& player = *LocalInformation::player;
    _clone = PlayerClone::CreateClone(player.transform.LocalScale().x, LocalInformation::round.playerLevel());
    if (_clone) _clone->EnableImmortal(Now(config.immortalTime));
    Activated();
}

}
