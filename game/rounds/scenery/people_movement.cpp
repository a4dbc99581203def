/*
 * Walks a figure along its path, frame by frame, at a fixed speed and without a routine. Unlike
 * PathMovement it takes the nodes as they stand, adding neither the path's position nor the map's
 * turn, and it moves its own transform. Each frame either chooses the next node or takes a step.
 */
#include "game/rounds/scenery/people_movement.h"

#include "engine/drawing/animator.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/scenery/polyline.h"

namespace game::rounds {

using engine::Vec3;

void PeopleMovement::Describe(engine::Fields<PeopleMovement>& fields) {
    fields("moveToFirstPoint", &PeopleMovement::moveToFirstPoint);
    fields("loopMove", &PeopleMovement::loopMove);
    fields("moveBack", &PeopleMovement::moveBack);
    fields("path", &PeopleMovement::path).Required();
    fields("animName", &PeopleMovement::animName);
}

void PeopleMovement::OnStarted() {
    if (engine::Animator* const animator = object.Get<engine::Animator>(); animator && !animName.empty()) {
        animator->Play(animName);
        animator->SetEnabled(true);
    }
    // The target stays the same, so with the default index 0 the first frame finds the figure
    // already there and goes on to node 1.
    if (!moveToFirstPoint) transform.SetPosition(path->nodes.front());
}

void PeopleMovement::OnFrame() {
    if (pathFinished) return;
    const std::vector<Vec3>& positions = path->nodes;
    const int count = static_cast<int>(positions.size());
    if (glm::distance(transform.Position(), positions.at(targetIndex)) < 1) {
        targetIndex += _step;
        if (targetIndex >= 0 && targetIndex < count) return;
        if (moveBack) {
            _step = -_step;
            // Going back takes precedence over loopMove. With three nodes, index 3 becomes 1,
            // since node 2 was just reached; a single node stays at 0.
            targetIndex = std::clamp(targetIndex + 2 * _step, 0, count - 1);
            return;
        }
        targetIndex = 0;
        if (!loopMove) pathFinished = true;
        return;
    }
    constexpr float speed = 1, turning = 3;
    const float seconds = engine::Time::FrameTime();
    const engine::Quat wanted = engine::LookRotation(positions[targetIndex] - transform.Position());
    // The cap matters in long frames: 0.5 seconds would give a share of 1.5 and turn the figure
    // past its target.
    transform.SetRotation(glm::slerp(transform.Rotation(), wanted, std::min(turning * seconds, 1.0f)));
    transform.Translate(transform.Forward() * speed * seconds);
}

}
