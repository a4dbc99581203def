#pragma once

#include "engine/maths/vectors.h"

namespace engine {

// What a camera or a light can see: the inside of six planes.
class Frustum {
public:
    explicit Frustum(const Mat4& viewProjection) {
        const Mat4 rows = glm::transpose(viewProjection);
        for (int axis = 0; axis < 3; ++axis) {
            planes[2 * axis] = rows[3] + rows[axis];
            planes[2 * axis + 1] = rows[3] - rows[axis];
        }
        for (Vec4& plane : planes) plane /= glm::length(Vec3(plane));
    }

    // `ball`: the middle and the radius.
    bool Touches(const Vec4& ball) const {
        for (const Vec4& plane : planes) {
            if (plane.x * ball.x + plane.y * ball.y + plane.z * ball.z + plane.w < -ball.w) return false;
        }
        return true;
    }

private:
    Vec4 planes[6];
};

}
