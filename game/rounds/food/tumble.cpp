#include "game/rounds/food/tumble.h"

#include "engine/objects/transform.h"

namespace game::rounds {

using engine::Vec3;

// What is thrown in together shall not tumble in step, so the axis moves with the heading, x and z by these steps:
//
//     from 0 to 90 degrees     from  1, 1  to  0,  0
//     from 90 to 180           from  1, 0  to  0, -1
//     from 180 to 270          from  1, -1 to  2,  0
//     from 270 on              from  2, 0  to  1,  1
Vec3 TumbleAxis(const engine::Transform& thing, Vec3 target) {
    Vec3 direction = engine::Normalized(target - thing.Position());
    const float yaw = thing.Angles().y;
    const float part = yaw / 90;  // quarters of a turn
    if (yaw <= 90) {
        direction += Vec3(1 - part, 0, 1 - part);
    } else if (yaw <= 180) {
        direction += Vec3(2 - part, 0, 1 - part);
    } else if (yaw <= 270) {
        direction += Vec3(part - 1, 0, part - 3);
    } else if (yaw <= 359) {
        direction += Vec3(5 - part, 0, part - 3);
    }
    return direction;
}

}
