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

}
