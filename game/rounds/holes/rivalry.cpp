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
    return rival.getGameObject().IsActive() && RivalryWith(rival) == Rivalry::Prey && IsNearPlayer(rival.getTransform());
}

bool IsNearPlayer(const engine::Transform& thing) {
    constexpr float near = 3.4f;  // in scales of the player's hole
    const engine::Transform& player = LocalInformation::player->transform;
    return glm::distance(thing.Position(), player.Position()) < near * player.LocalScale().x;
}

}
