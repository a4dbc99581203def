/*
 * Raises and lowers a ring around a rival's pit, after asking RivalryWith each late frame what she
 * means to the player. One value, shown, carries the state from frame to frame and sets height and
 * visibility, while the scale follows the pit and the snapping.
 */
#include "game/rounds/holes/rival_mouth.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/pit.h"
#include "engine/maths/ease.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/holes/enemy.h"

namespace game::rounds {

void RivalMouth::Describe(engine::Fields<RivalMouth>& fields) {
    fields("ring", &RivalMouth::ring).Required();
    fields("meaning", &RivalMouth::meaning);
    fields("risesIn", &RivalMouth::risesIn).Range(0.01, 2);
    fields("hiddenAt", &RivalMouth::hiddenAt).Range(0, 2);
    fields("snaps", &RivalMouth::snaps).Range(0, 1);
    fields("snapTime", &RivalMouth::snapTime).Range(0.01, 10);
}

void RivalMouth::OnStarted() {
    rival = object.GetInParents<Enemy>();
    pit = object.GetInParents<engine::Pit>();
}

// With the signs, when all levels of this frame are known.
void RivalMouth::OnLateFrame() {
    constexpr float inSight = 0.4f;
    const float step = engine::Time::FrameTime() / risesIn;
    const bool isWanted = rival && RivalryWith(*rival) == meaning;
    if (pit && meaning == Rivalry::Prey) pit->layer = isWanted ? 1 : 0;
    // A wanted ring starts from 0.4 at least and an unwanted one from 0.4 at most, so either
    // change is seen at once. With risesIn 0.12 and a frame of 0.012 s the first step up goes from
    // 0 to 0.5.
    const float next = isWanted ? std::min(std::max(shown, inSight) + step, 1.0f) : std::max(std::min(shown, inSight) - step, 0.0f);
    if (next == 0 && shown == 0) return;
    shown = next;
    ring->SetActive(shown > 0);
    ring->transform.SetLocalPosition({0, hiddenAt * (engine::Eased(engine::Ease::BackOut, shown) - 1), 0});
    const auto turn = static_cast<float>(std::fmod(engine::Time::Game() / snapTime, 1.0)) * glm::two_pi<float>();
    // Goes from 0 to snaps and back within one snapTime: with snaps at 0.2 the ring is narrowest
    // halfway, at 0.8 of its width.
    const float closed = snaps * (0.5f - 0.5f * std::cos(turn));
    ring->transform.SetLocalScale((pit ? pit->openness : 1) * (1 - closed));  // with the pit
}

}
