#pragma once

#include "engine/maths/vectors.h"

namespace engine {
class Transform;
}

namespace game::rounds {

// The axis about which a thing tumbles that a hole at `target` draws in: towards it, shifted by how the thing is turned.
engine::Vec3 TumbleAxis(const engine::Transform& thing, engine::Vec3 target);

}
