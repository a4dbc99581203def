#pragma once

#include <algorithm>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/maths/area.h"
#include "engine/maths/vectors.h"

namespace engine {

// From a whole picture of this size to a part of it.
inline Mat4 ThroughPart(const Area& part, Vec2 size) {
    const Vec2 middle = part.Center() / size * 2.0f - 1.0f;
    return glm::scale(Mat4(1), Vec3(size / part.Size(), 1)) * glm::translate(Mat4(1), Vec3(-middle, 0));
}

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

    // A box with this middle and half its size, placed by these rows of a matrix.
    bool Touches(const Vec4 (&rows)[3], const Vec3& middle, const Vec3& half) const {
        for (const Vec4& plane : planes) {
            const Vec4 own = plane.x * rows[0] + plane.y * rows[1] + plane.z * rows[2];
            if (glm::dot(Vec3(own), middle) + own.w + plane.w < -glm::dot(glm::abs(Vec3(own)), half)) return false;
        }
        return true;
    }

    // An upright box.
    bool Touches(const Vec3& lowest, const Vec3& highest) const {
        for (const Vec4& plane : planes) {
            const Vec3 corner(plane.x > 0 ? highest.x : lowest.x, plane.y > 0 ? highest.y : lowest.y, plane.z > 0 ? highest.z : lowest.z);
            if (plane.x * corner.x + plane.y * corner.y + plane.z * corner.z + plane.w < 0) return false;
        }
        return true;
    }

    // Anything on the way of a ball that moves by `way`?
    bool Touches(const Vec4& ball, const Vec3& way) const {
        for (const Vec4& plane : planes) {
            const float start = plane.x * ball.x + plane.y * ball.y + plane.z * ball.z + plane.w;
            const float along = plane.x * way.x + plane.y * way.y + plane.z * way.z;
            if (start + std::max(along, 0.0f) < -ball.w) return false;
        }
        return true;
    }

private:
    Vec4 planes[6];
};

}
