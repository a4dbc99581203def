#pragma once

#include <numeric>
#include <string>
#include <vector>

#include "engine/maths/rounding.h"
#include "engine/maths/vectors.h"

namespace utilities::older {

struct Vector3Extension {
    using Vec3 = engine::Vec3;

    static Vec3 Abs(Vec3 v) { return glm::abs(v); }
    static glm::ivec3 ToVectorInt(Vec3 v) {
        return {engine::RoundedToInt(v.x), engine::RoundedToInt(v.y), engine::RoundedToInt(v.z)};
    }
    static std::vector<glm::ivec3> ToVectorInt(const std::vector<Vec3>& list) {
        std::vector<glm::ivec3> whole;
        for (const Vec3 v : list) whole.push_back(ToVectorInt(v));
        return whole;
    }
    static engine::Vec2 XZ(Vec3 v) { return {v.x, v.z}; }
    static Vec3 Upscale(Vec3 v, float value) { return v * value; }
    static Vec3 OffsetX(Vec3 v, float value) { return v + Vec3(value, 0, 0); }
    static Vec3 OffsetY(Vec3 v, float value) { return v + Vec3(0, value, 0); }
    static Vec3 OffsetZ(Vec3 v, float value) { return v + Vec3(0, 0, value); }
    static Vec3 ScaleY(Vec3 v, float value) { return v * Vec3(1, value, 1); }
    static Vec3 MultiplyValues(Vec3 a, Vec3 b) { return a * b; }
    static Vec3 DivideValues(Vec3 a, Vec3 b);  // a 0 in `b` counts as 1
    static std::vector<Vec3> Add(std::vector<Vec3> array, Vec3 value) {
        for (Vec3& each : array) each += value;
        return array;
    }
    static Vec3 RotateY(Vec3 v, float angle) { return engine::FromAngles({0, angle, 0}) * v; }
    // About x, then y, then z, in degrees.
    static Vec3 Rotate(Vec3 point, Vec3 center, Vec3 rotate);

    static float Median(Vec3 v) { return (v.x + v.y + v.z) / 3; }
    static Vec3 Median(const std::vector<Vec3>& array) {  // of none it is no number
        return std::accumulate(array.begin(), array.end(), Vec3(0)) / static_cast<float>(array.size());
    }
    static float MedianX(const std::vector<Vec3>& array) { return Median(array).x; }
    static float MedianY(const std::vector<Vec3>& array) { return Median(array).y; }
    static float MedianZ(const std::vector<Vec3>& array) { return Median(array).z; }
    // False, and 0, for an empty list.
    template<class V>
    static bool TryCalculateAverage(const std::vector<V>& list, V& result) {
        result = V(0);
        for (const V& each : list) result += each / static_cast<float>(list.size());
        return !list.empty();
    }

    // Seen from above.
    static bool IsInsideXZ(Vec3 position, const std::vector<Vec3>& polygon);
    // Nearer than `distance`, not just as near.
    static bool IsContainNearest(const std::vector<Vec3>& positions, Vec3 position, float distance = 0.1f);
    static bool TryFindNearest(const std::vector<Vec3>& positions, Vec3 position, float distance) {
        return IsContainNearest(positions, position, distance);
    }
    // Takes out what is near to any of the others.
    static std::vector<Vec3>& FilterNearest(std::vector<Vec3>& list, const std::vector<Vec3>& filter, float distance = 0.1f);
    // Takes out what can't be seen from a place.
    static std::vector<Vec3>& FilterLineCast(std::vector<Vec3>& list, Vec3 from, int layerMask);
};

struct Vector2Extension {
    static std::vector<engine::Vec3> ToVector3(const std::vector<engine::Vec2>& vectors) {
        std::vector<engine::Vec3> flat;
        for (const engine::Vec2 v : vectors) flat.emplace_back(v, 0);
        return flat;
    }
};

struct ColorExtension {
    // "#FF7F00", without alpha.
    static std::string ToHex(const engine::Color& color);
};

struct BoolExtension {
    static const char* ToText(bool value) { return value ? "True" : "False"; }
};

}
