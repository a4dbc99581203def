#pragma once

#include <vector>

#include "engine/maths/vectors.h"

namespace utilities::older {

// Something that moves by itself and wants to stay out of walls.
class IColliderData {
public:
    virtual engine::Vec3 getPosition() const = 0;
    virtual engine::Vec3 getVelocity() const = 0;  // the way of the coming step
    virtual float getRadius() const = 0;

protected:
    ~IColliderData() = default;
};

// Keeps it out of walls and on the ground with a few rays. `mask` chooses layers.
struct CollisionUtility {
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    struct Ray {
        Vec3 origin;
        Vec3 direction;
    };
    struct RaycastResult {
        Vec3 origin;
        Vec3 point;
        float distance;
    };

    // The next position, pushed away from what the rays around it hit.
    static Vec3 CorrectCollision(const IColliderData& collider, Vec3 nextPosition, float verticalOffset, int raysCount, int mask);
    // The height of the ground, or that after one more step of falling.
    static float CorrectVertical(const IColliderData& collision, float height, int mask);
    static float CorrectVerticalDown(Vec3 origin, float height, float positionY, int mask);

    static std::vector<Ray> CreateCircleRays(Vec3 origin, Vec3 direction, int count);
    static std::vector<RaycastResult> GetHorizontalHits(const std::vector<Ray>& rays, float radius, int mask);
    // Where one hit pushes to, seen from above.
    static Vec2 CalculateOffsetPosition(const RaycastResult& raycast, float radius);
    static std::vector<Vec2> CalculateOffsetPosition(const std::vector<RaycastResult>& raycasts, float radius);
};

}
