/*
 * Corrects the movement of a body with ray casts, apart for the horizontal and the vertical.
 * Horizontally, a circle of rays from the current position collects hits within the radius, each
 * hit yields a point pushed back from it, and the mean of these points replaces x and z of the
 * next position. Vertically, a ray downwards finds the ground or else lets the body fall by a
 * step.
 */
#include "utilities/older/collision_utility.h"

#include <algorithm>
#include <numeric>

#include "engine/drawing/debug_view.h"
#include "engine/physics/physics.h"
#include "engine/time/time.h"

namespace utilities::older {

using engine::Physics;
using engine::Vec2;
using engine::Vec3;

Vec3 CollisionUtility::CorrectCollision(const IColliderData& collider, Vec3 nextPosition, float verticalOffset, int raysCount, int mask) {
    const Vec3 velocity = collider.getVelocity();
    const auto rays = CreateCircleRays(collider.getPosition() + engine::up * verticalOffset, engine::Normalized(velocity), raysCount);
    const auto points = CalculateOffsetPosition(GetHorizontalHits(rays, collider.getRadius(), mask), collider.getRadius());
    // Without hits there is nothing to correct, and the mean below would divide by 0.
    if (points.empty()) return nextPosition;
    Vec2 middle = std::accumulate(points.begin(), points.end(), Vec2(0)) / static_cast<float>(points.size());
    const Vec2 next(nextPosition.x, nextPosition.z), way = middle - next;
    const float speed = glm::length(Vec2(velocity.x, velocity.z)), distance = glm::length(way);
    // A correction longer than the step is damped, not cut to it: with speed 1 and distance 4 the
    // factor is sqrt(1 / 4) = 0.5, so the position moves by 2. A speed of 0 is left out because
    // its factor would cancel the push entirely.
    if (speed != 0 && distance > speed) middle = next + way * std::sqrt(speed / distance);  // no jumps
    return {middle.x, nextPosition.y, middle.y};
}

float CollisionUtility::CorrectVertical(const IColliderData& collision, float height, int mask) {
    const Vec3 position = collision.getPosition();
    // The ray starts `height` above the position after the coming step and is `height` long, so it
    // ends exactly at that position.
    return CorrectVerticalDown(position + collision.getVelocity() + engine::up * height, height, position.y, mask);
}

float CollisionUtility::CorrectVerticalDown(Vec3 origin, float height, float positionY, int mask) {
    if (const auto ground = Physics::RayCast(origin, -engine::up, height, mask)) return ground->point.y;
    const float fallen = positionY + Physics::Gravity().y * engine::Time::physicsStep;
    // The ray is half a unit longer to find ground just below, which the fall must not pass: with
    // `fallen` at 0.8 and ground at 0.9 the result is 0.9.
    const auto ground = Physics::RayCast(origin, -engine::up, height + 0.5f, mask);
    return ground ? std::max(fallen, ground->point.y) : fallen;
}

std::vector<CollisionUtility::Ray> CollisionUtility::CreateCircleRays(Vec3 origin, Vec3 direction, int count) {
    std::vector<Ray> rays;
    for (int i = 0; i < count; ++i) {
        const float angle = 360.0f / static_cast<float>(count) * static_cast<float>(i);
        // The turn is about the upright axis, so a slope in `direction` stays in each ray. The
        // first ray has angle 0 and points along `direction` itself.
        rays.push_back({origin, engine::Normalized(engine::FromAngles({0, angle, 0}) * direction)});
    }
    return rays;
}

std::vector<CollisionUtility::RaycastResult> CollisionUtility::GetHorizontalHits(const std::vector<Ray>& rays, float radius, int mask) {
    std::vector<RaycastResult> hits;
    for (const Ray& ray : rays) {
        // A zero direction cannot be cast. If all rays are like that, there are no hits and
        // CorrectCollision keeps the next position.
        if (ray.direction == Vec3(0)) continue;
        if (const auto hit = Physics::RayCast(ray.origin, ray.direction, radius, mask)) hits.push_back({ray.origin, hit->point, hit->distance});
    }
    return hits;
}

Vec2 CollisionUtility::CalculateOffsetPosition(const RaycastResult& raycast, float radius) {
    const Vec2 origin(raycast.origin.x, raycast.origin.z);
    Vec2 offset = (origin - Vec2(raycast.point.x, raycast.point.z)) * 1.25f;
    const float allowed = radius - raycast.distance, length = glm::length(offset);
    // The push is limited to the part of the radius that lies beyond the hit. For level rays and
    // radius 1, a hit at 0.8 gives an offset of 1, cut to 0.2; a hit at 0.4 gives 0.5, which is
    // below 0.6 and stays.
    if (length > 0 && (allowed < 0 || length > allowed)) offset *= allowed / length;
    const Vec2 pushed = origin + offset;
    if (engine::DebugView::IsOn()) {
        engine::DebugView::Line(raycast.origin, {pushed.x, raycast.origin.y, pushed.y}, {0.2f, 0.4f, 1, 1});
    }
    return pushed;
}

std::vector<Vec2> CollisionUtility::CalculateOffsetPosition(const std::vector<RaycastResult>& raycasts, float radius) {
    std::vector<Vec2> points;
    for (const RaycastResult& raycast : raycasts) points.push_back(CalculateOffsetPosition(raycast, radius));
    return points;
}

}
