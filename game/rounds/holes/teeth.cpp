/*
 * Shows teeth around a pit, the player's or a rival's, with the same code for both. OnStarted
 * finds the hole above, AreWanted decides for it each late frame, and OnLateFrame moves shown
 * towards that answer and places the ring by it.
 */
#include "game/rounds/holes/teeth.h"

#include <algorithm>
#include <limits>

#include "engine/drawing/pit.h"
#include "engine/maths/ease.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/rivalry.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

namespace {

// Rivals that are gone or inactive are passed over, and of two at the same distance the earlier in
// the list stays. Null if nobody is left.
Enemy* NearestRival(const PlayerControl& player) {
    Enemy* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const engine::Ref<Enemy>& rival : LocalInformation::round.enemies) {
        if (!rival || !rival->object.IsActive()) continue;
        const float distance = glm::distance(rival->transform.Position(), player.transform.Position());
        if (distance >= least) continue;
        least = distance;
        nearest = rival.Get();
    }
    return nearest;
}

}

void Teeth::Describe(engine::Fields<Teeth>& fields) {
    fields("ring", &Teeth::ring).Required();
    fields("risesIn", &Teeth::risesIn).Range(0.01, 2);
    fields("hiddenAt", &Teeth::hiddenAt).Range(0, 2);
}

void Teeth::OnStarted() {
    hole = object.GetInParents<IEatable>();
    pit = object.GetInParents<engine::Pit>();
}

bool Teeth::AreWanted() const {
    const auto& player = LocalInformation::player;
    if (!player || !hole) return false;
    // On a rival the answer is about her alone; on the player's own hole it hangs on the nearest
    // rival, so a small one behind a nearer large one doesn't count.
    if (hole != player.Get()) return RivalryWith(*hole) == Rivalry::Danger;
    Enemy* const nearest = NearestRival(*player);
    return nearest && IsNearPrey(*nearest);
}

// With the signs, when all levels of this frame are known.
void Teeth::OnLateFrame() {
    constexpr float inSight = 0.4f;
    const float step = engine::Time::FrameTime() / risesIn;
    const float next = AreWanted() ? std::min(std::max(shown, inSight) + step, 1.0f) : std::max(std::min(shown, inSight) - step, 0.0f);
    // A ring that is hidden and stays so costs nothing more. The frame in which shown reaches 0
    // still goes on, as it has to switch the ring off.
    if (next == 0 && shown == 0) return;
    shown = next;
    ring->SetActive(shown > 0);
    // At shown 1 the ring stands at height 0, near 0 it lies hiddenAt below; BackOut lifts it a
    // little too high before it settles.
    ring->transform.SetLocalPosition({0, hiddenAt * (engine::Eased(engine::Ease::BackOut, shown) - 1), 0});
    if (pit) ring->transform.SetLocalScale(pit->openness);  // they close with it
}

}
