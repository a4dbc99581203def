#include "game/rounds/holes/rivalry.h"

#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

Rivalry RivalryWith(const IEatable& rival) {
    const auto& player = LocalInformation::player;
    if (!player || !player->IsEatEnemy) return Rivalry::None;
    const int ahead = LocalInformation::round.enemiesLevels.Get(rival) - LocalInformation::round.playerLevel();
    return ahead < 0 ? Rivalry::Prey : ahead > 0 ? Rivalry::Danger : Rivalry::Equal;
}

bool IsNearPrey(IEatable& rival) {
    constexpr float near = 3.4f;  // in scales of the player's hole
    if (!rival.getGameObject().IsActive() || RivalryWith(rival) != Rivalry::Prey) return false;
    const engine::Transform& player = LocalInformation::player->transform;
    return glm::distance(rival.getTransform().Position(), player.Position()) < near * player.LocalScale().x;
}

}
