#pragma once

#include <optional>
#include <vector>

#include "engine/navigation/navigation.h"

namespace utilities::older {

// Places and ways for those who walk, also from and to places beside the walkable ground.
struct NavigationUtility {
    using Vec3 = engine::Vec3;
    using Filter = engine::WalkFilter;

    static constexpr float SAMPLE_PATH_DISTANCE = 0.25f;

    // `agentId`: the index of an agent type, or the nearest that there is.
    static Filter CreateFilter(int areaMask, int agentId = 0);

    static std::optional<Vec3> TrySamplePosition(Vec3 position, float distance, Filter filter = CreateFilter(-1)) {
        return engine::Navigation::NearestPoint(position, distance, filter);
    }
    static bool TrySamplePosition(Vec3 position, Filter filter) { return TrySamplePosition(position, SAMPLE_PATH_DISTANCE, filter).has_value(); }

    // The target itself if there is nothing around it.
    static Vec3 GetRandomPositionNearTarget(Vec3 targetPosition, Filter filter, float radius, int iterations = 10);
    static Vec3 GetRandomPositionOnRange(Vec3 targetPosition, Filter filter, float radius);
    // On a ring around the target, in 16 directions.
    static std::vector<Vec3> GetPositionsOnRange(Vec3 targetPosition, Filter filter, float radius);

    // From beside the ground it first leads there, and at the end away from it.
    static std::vector<Vec3> CalculatePath(Vec3 position, Vec3 target, Filter filter, engine::PathStatus* pathStatus = nullptr);
    // The next corner on the way that is worth going for.
    static Vec3 TryGetNearestWaypoint(Vec3 from, Vec3 to, Filter filter);
};

}
