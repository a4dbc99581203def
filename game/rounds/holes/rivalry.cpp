/*
 * Compares a rival with the player's hole by the state of the round, without keeping anything
 * between calls.
 */
#include "game/rounds/holes/rivalry.h"

#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

Rivalry RivalryWith(const IEatable& rival) {
    const auto& player = LocalInformation::player;
    if (!player || !player->IsEatEnemy) return Rivalry::None;
    const auto* const enemy = dynamic_cast<const Enemy*>(&rival);
    if (enemy && enemy->IsDanger()) return Rivalry::Danger;
    const Round& round = LocalInformation::round;
    // Levels must differ: at equal levels neither is prey. An immortal rival is none either,
    // however small.
    const bool isPrey = round.enemiesLevels.Get(rival) < round.playerLevel() && !round.enemiesImmortal.Get(rival);
    return isPrey ? Rivalry::Prey : Rivalry::None;
}

bool IsNearPlayer(const engine::Transform& thing) {
    // Grows with the hole: at a scale of 2 the limit is 6.8 units. There must be a player, as he
    // is read without a check.
    constexpr float near = 3.4f;  // in scales of the player's hole
    const engine::Transform& player = LocalInformation::player->transform;
    return glm::distance(thing.Position(), player.Position()) < near * player.LocalScale().x;
}

}
