/*
 * Gathers boxes and joins those that overlap or cost no more as one.
 */
#include "engine/maths/patches.h"

#include <algorithm>

namespace engine {

void Patches::Add(Area area) {
    if (area.IsEmpty()) return;
    const auto joins = [&](const Area& other) {
        // With a margin of 2, two boxes of 10 by 10 cost 196 each. With a gap of 3 between them,
        // one box costs 27 * 14 = 378, so they join.
        return other.Overlaps(area) || PixelsOf(other.Joined(area)) <= PixelsOf(other) + PixelsOf(area);
    };
    // A joined box may reach ones that were passed over before, so the search starts again from
    // the front.
    for (auto other = areas.begin(); (other = std::ranges::find_if(areas, joins)) != areas.end();) {
        area = other->Joined(area);
        areas.erase(other);
    }
    areas.push_back(area);
}

float Patches::Pixels() const {
    float pixels = 0;
    for (const Area& each : areas) pixels += PixelsOf(each);
    return pixels;
}

float Patches::PixelsOf(const Area& area) const {
    const Vec2 size = area.Grown(margin).Size();
    return area.IsEmpty() ? 0 : size.x * size.y;
}

}
