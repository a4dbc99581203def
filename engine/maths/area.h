#pragma once

#include <algorithm>

#include "engine/maths/vectors.h"

namespace engine {

// An upright rectangle, from its lower left to its upper right corner.
struct Area {
    Vec2 min{0};
    Vec2 max{0};

    Vec2 Size() const { return max - min; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool Contains(Vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x < max.x && point.y < max.y;
    }
    bool Contains(const Area& other, float tolerance = 0) const {
        return glm::all(glm::greaterThanEqual(other.min, min - tolerance)) &&
               glm::all(glm::lessThanEqual(other.max, max + tolerance));
    }
    Area Common(const Area& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    // The part of it that lies on another one, from 0 to 1.
    float Shared(const Area& other) const {
        const Area common = Common(other);
        return common.IsEmpty() ? 0 : common.Size().x * common.Size().y / (Size().x * Size().y);
    }
    Area Joined(const Area& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }
    void Add(const Area& other) {
        if (!other.IsEmpty()) *this = IsEmpty() ? other : Joined(other);
    }
    bool Overlaps(const Area& other) const { return !Common(other).IsEmpty(); }
    // What is left beside another one, as far as that is one box: else all of it.
    Area Beside(const Area& other) const {
        Area left = *this;
        for (const int across : {0, 1}) {
            const int along = 1 - across;
            if (other.min[across] > min[across] || other.max[across] < max[across]) continue;
            if (other.min[along] <= min[along]) left.min[along] = std::max(left.min[along], other.max[along]);
            if (other.max[along] >= max[along]) left.max[along] = std::min(left.max[along], other.min[along]);
        }
        return left;
    }
    Area Grown(float by) const { return {min - by, max + by}; }
    Area Grown(Vec2 by) const { return {min - by, max + by}; }
    bool operator==(const Area&) const = default;
};

}
