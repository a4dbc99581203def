#include "game/rounds/food/tumble.h"

#include "engine/objects/transform.h"

namespace game::rounds {

using engine::Vec3;

Vec3 TumbleAxis(const engine::Transform& thing, Vec3 target) {
    Vec3 direction = engine::Normalized(target - thing.Position());
    const float yaw = thing.Angles().y;
    const float part = yaw / 90;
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
