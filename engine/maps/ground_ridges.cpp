/*
 * Lays long low ridges in parallel rows over the ground the plan names for them. AddRows steps
 * along each row and asks HasRidge at every step, then hands each stretch that is long enough to
 * AddRidge. That one builds either raised slopes in the mesh or, for very low ridges, rectangles
 * in the flat ground. HasRidge reads the kinds from the flat ground, so these must be known there
 * before AddRidges is called.
 */
#include <algorithm>
#include <cmath>

#include "engine/maps/flat_ground.h"
#include "engine/maps/ground_layers.h"

namespace engine {

namespace {

constexpr float flatHeight = 0.1f;

// With both its sides, or it would stick out over a shore.
bool HasRidge(const MapPlan& plan, const GroundRidges& ridges, const FlatGround& flat, Vec2 place, Vec2 side) {
    const auto isOnIt = [&](Vec2 point) { return flat.KindAt(point).sign == ridges.on; };
    return isOnIt(place) && isOnIt(place + side) && isOnIt(place - side) && !plan.IsOnBand(place, ridges.width / 2);
}

// From the first two corners to the other two, cut across as the bands are.
void AddLongSlope(GroundMesh& ground, Vec3 a, Vec3 b, Vec3 c, Vec3 d, float steps, std::uint32_t color) {
    // Cuts lengthwise from a to d and from b to c, so the corners have to be given in that order.
    // Neighbouring pieces work out their common cut from the same fraction.
    for (float step = 0; step < steps; ++step) {
        const float from = step / steps, to = (step + 1) / steps;
        ground.AddSlope({glm::mix(a, d, from), glm::mix(b, c, from), glm::mix(b, c, to), glm::mix(a, d, to)}, color);
    }
}

void AddRectangle(FlatGround& flat, Vec2 from, Vec2 to, Vec2 side, float height, std::uint32_t color) {
    const Vec2 corners[] = {from + side, from - side, to - side, to + side};
    flat.AddFace({corners[0], corners[1], corners[2], corners[3]}, height, color);
    // The last outline leads back to the first corner, which closes the rectangle.
    for (int i = 0; i < 4; ++i) flat.AddOutline(corners[i], corners[(i + 1) % 4]);
}

// A flat top and four slopes. One that is too low to have any to the eye, as paving has, is part of the flat ground.
void AddRidge(FlatGround& flat, GroundMesh& ground, const GroundRidges& ridges, Vec2 from, Vec2 to) {
    const Vec2 way = Normalized(to - from), side = Vec2(way.y, -way.x) * (ridges.width / 2);
    // The top is 45% as wide as the foot and starts a third of the width in from either end. A
    // ridge has to be longer than two thirds of its width, or the top would turn inside out.
    const Vec2 topSide = side * 0.45f, in = way * (ridges.width / 3);
    const std::uint32_t color = ground.Color(ridges.color), top = ridges.top.name.empty() ? color : ground.Color(ridges.top);
    if (ridges.height < flatHeight) {
        AddRectangle(flat, from, to, side, ridges.height, color);
        if (top != color) AddRectangle(flat, from + in, to - in, topSide, ridges.height, top);
        return;
    }
    const auto low = [](Vec2 p) { return Vec3(p.x, 0, p.y); };
    const auto high = [&](Vec2 p) { return Vec3(p.x, ridges.height, p.y); };
    const Vec3 footRight = low(from + side), footLeft = low(from - side), endRight = low(to + side), endLeft = low(to - side);
    const Vec3 topRight = high(from + in + topSide), topLeft = high(from + in - topSide);
    const Vec3 topEndRight = high(to - in + topSide), topEndLeft = high(to - in - topSide);

    // Pieces no longer than a part of the mesh let each go where it lies, instead of among the
    // faces too large for one. A ridge of 50 units is cut in 3.
    const float steps = std::ceil(glm::distance(from, to) / GroundMesh::partSize);
    AddLongSlope(ground, topRight, topLeft, topEndLeft, topEndRight, steps, top);
    AddLongSlope(ground, footRight, topRight, topEndRight, endRight, steps, color);
    AddLongSlope(ground, endLeft, topEndLeft, topLeft, footLeft, steps, color);
    ground.AddSlope({footLeft, topLeft, topRight, footRight}, color);
    ground.AddSlope({endRight, topEndRight, topEndLeft, endLeft}, color);
}

// Walks along each row, and makes a ridge of every stretch that may have one.
void AddRows(const MapPlan& plan, const GroundRidges& ridges, FlatGround& flat, GroundMesh& ground) {
    const Vec2 half = plan.Size() / 2.0f;
    const Vec2 along = ridges.isAcross ? Vec2(0, 1) : Vec2(1, 0), across = ridges.isAcross ? Vec2(1, 0) : Vec2(0, 1);
    const float length = glm::dot(half, along), depth = glm::dot(half, across);
    // Half a width at a time, but at least half a unit, which keeps the number of lookups down for
    // thin ridges.
    const float step = std::max(ridges.width / 2, 0.5f);
    // The first row lies half a gap inside the rim: with a depth of 20 and a gap of 8 they run at
    // -16, -8, 0, 8 and 16. The gap must be above zero for the rows to advance.
    for (float row = -depth + ridges.gap / 2; row < depth; row += ridges.gap) {
        float start = 0;
        bool isInside = false;
        // Goes one step past the end, where `has` is false, so that a stretch reaching the rim is
        // closed too.
        for (float at = -length; at <= length + step; at += step) {
            const bool has = at <= length && HasRidge(plan, ridges, flat, along * at + across * row, across * ridges.width / 2.0f);
            if (has && !isInside) start = at;
            // The ridge ends at the last place that had it, one step back. With a width of 2 and a
            // step of 1, a stretch from -10 that fails at -5 becomes a ridge from -10 to -6; one
            // that fails at -6 is dropped.
            if (!has && isInside && at - start > 2 * ridges.width) {
                AddRidge(flat, ground, ridges, along * start + across * row, along * (at - step) + across * row);
            }
            isInside = has;
        }
    }
}

}

void AddRidges(const MapPlan& plan, FlatGround& flat, GroundMesh& ground) {
    for (const GroundRidges& ridges : plan.ridges) AddRows(plan, ridges, flat, ground);
}

}
