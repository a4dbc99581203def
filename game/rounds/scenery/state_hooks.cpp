/*
 * When running begins, copies the figure's running speed to its path movement and sets the turning
 * speed; the animator's object must carry both components.
 */
#include "game/rounds/scenery/state_hooks.h"

#include "engine/drawing/animator.h"
#include "engine/objects/object.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/scenery/people_run_controller.h"

namespace game::rounds {

bool RunStart::OnEnter(engine::Animator& animator) {
    PathMovement& movement = *animator.object.Get<PathMovement>();
    movement.rotationSpeed = 4;
    movement.speed = animator.object.Get<PeopleRunController>()->moveSpeed;
    return false;
}

}
