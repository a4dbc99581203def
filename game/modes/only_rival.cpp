/*
 * Sets the single rival's speed from the ratio of the player's points to hers, within fixed
 * bounds.
 */
#include "game/modes/only_rival.h"

#include <algorithm>
#include <cmath>

#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::modes {

void OnlyRival::KeepClose() const {
    constexpr float slowest = 0.5f, fastest = 1.8f;  // of his speed
    constexpr int tooEarly = 30;                     // points, which say nothing yet
    const rounds::Round& round = rounds::LocalInformation::round;
    if (round.enemies.empty() || !round.enemies.front()) return;
    rounds::Enemy& rival = *round.enemies.front();
    const int own = round.scores.Get(*rounds::LocalInformation::player), others = round.scores.Get(rival);
    // Also keeps the division below away from zero.
    if (std::min(own, others) < tooEarly) return;
    const float share = static_cast<float>(own) / static_cast<float>(others);
    // At bossSpeed 8 and catchUp 1, 50 points against 100 give 4, while 300 against 100 stop at
    // 1.8 and give 14.4.
    rival.SetSpeed(bossSpeed * std::clamp(std::pow(share, catchUp), slowest, fastest));
}

}
