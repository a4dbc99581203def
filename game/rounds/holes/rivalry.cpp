#include "game/rounds/holes/rivalry.h"

#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

Rivalry RivalryWith(const IEatable& rival) {
    const auto& player = LocalInformation::player;
    if (!player || !player->IsEatEnemy) return Rivalry::None;
    const int ahead = LocalInformation::round.enemiesLevels.Get(rival) - LocalInformation::round.playerLevel();
    if (ahead <= 0) return ahead < 0 ? Rivalry::Prey : Rivalry::Equal;
    const auto* const enemy = dynamic_cast<const Enemy*>(&rival);
    return enemy && enemy->IsDanger() ? Rivalry::Danger : Rivalry::None;
}

bool IsNearPrey(IEatable& rival) {
    return rival.getGameObject().IsActive() && RivalryWith(rival) == Rivalry::Prey && IsNearPlayer(rival.getTransform());
}

bool IsNearPlayer(const engine::Transform& thing) {
    constexpr float near = 3.4f;  // in scales of the player's hole
    const engine::Transform& player = LocalInformation::player->transform;
    return glm::distance(thing.Position(), player.Position()) < near * player.LocalScale().x;
}

}
