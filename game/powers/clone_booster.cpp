/*
 * Sends out clones of the player's hole one by one and lasts until they are gone. Start runs
 * Arrive, which fills the list that IsOver reads and Stop empties.
 */
#include "game/powers/clone_booster.h"

#include <algorithm>

#include "game/rounds/holes/player_clone.h"
#include "game/rounds/local_information.h"

namespace game::powers {

using rounds::LocalInformation;
using rounds::PlayerClone;

bool CloneBooster::IsOver() const {
    // Both are needed: early clones may all be gone while later ones are still to come.
    return arrival.IsDone() && std::ranges::none_of(clones, [](const auto& clone) { return static_cast<bool>(clone); });
}

void CloneBooster::Start() { arrival = engine::StartPersistentRoutine(Arrive()); }

engine::Routine CloneBooster::Arrive() {
    // A clone never starts above the player: level 5 in the config gives 3 to a player of level 3.
    const int level = std::min(config.level, LocalInformation::round.playerLevel());
    const float size = PlayerClone::StartSize(level);
    for (int i = 0; i < config.count; ++i) {
        clones.push_back(PlayerClone::CreateClone(size, level));
        co_await engine::Seconds(0.2);
        co_await engine::Until([] { return IsHoleOnMap(); });  // they hop out of it
    }
}

void CloneBooster::Stop() {
    arrival.Stop();
    for (const engine::Ref<PlayerClone>& clone : clones) {
        if (clone) clone->Burst();
    }
    clones.clear();
}

}
