/*
 * Finds walkable places around a target and ways between two points. Sampling snaps a point to the
 * ground, and the path search builds on it by snapping both ends first. TryGetNearestWaypoint then
 * picks a corner from that path, relying on its list never being empty.
 */
#include "utilities/older/navigation_utility.h"

#include <algorithm>

#include "utilities/extensions/array_extension.h"
#include "utilities/maths/vector_utility.h"

namespace utilities::older {

using engine::Navigation;
using engine::PathStatus;
using engine::Vec3;

NavigationUtility::Filter NavigationUtility::CreateFilter(int areaMask, int agentId) {
    // An index outside the list moves to its nearest end: with three agent types, 7 becomes 2 and
    // -1 becomes 0.
    return {areaMask, std::clamp(agentId, 0, static_cast<int>(Navigation::AgentTypes().size()) - 1)};
}

Vec3 NavigationUtility::GetRandomPositionNearTarget(Vec3 targetPosition, Filter filter, float radius, int iterations) {
    for (int attempt = 1; attempt < iterations; ++attempt) {
        const float angle = engine::Random::Float(0, glm::radians(360.0f));
        // The square root draws places outwards from the target: 0.25 becomes 0.5, which with a
        // second draw of 6 gives 3 units.
        const float way = std::sqrt(engine::Random::Unit()) * engine::Random::Float(1, radius);
        const Vec3 candidate = targetPosition + Vec3(std::cos(angle) * way, 5, std::sin(angle) * way);  // from above the ground
        // The search widens with each attempt, 4 units at first and then 8, so later ones accept
        // ground further from the candidate.
        if (const auto found = TrySamplePosition(candidate, 4.0f * static_cast<float>(attempt), filter)) return *found;
    }
    return targetPosition;
}

std::vector<Vec3> NavigationUtility::GetPositionsOnRange(Vec3 targetPosition, Filter filter, float radius) {
    std::vector<Vec3> positions;
    for (const Vec3 direction : maths::Vector3Utility::GetDirectionsByAngle(16)) {
        const auto found = TrySamplePosition(targetPosition + direction * radius + engine::up, radius, filter);
        if (found) positions.push_back(*found);
    }
    return positions;
}

Vec3 NavigationUtility::GetRandomPositionOnRange(Vec3 targetPosition, Filter filter, float radius) {
    return extensions::ArrayExtension::Any(GetPositionsOnRange(targetPosition, filter, radius), targetPosition);
}

std::vector<Vec3> NavigationUtility::CalculatePath(Vec3 position, Vec3 target, Filter filter, PathStatus* pathStatus) {
    constexpr float farAway = 50;
    struct End {
        bool isNear;
        std::optional<Vec3> onGround;
    };
    const auto snap = [&](Vec3 place) -> End {
        // `isNear` remembers whether the point itself was as good as on the ground. If not, the
        // wider search may still find ground, or nothing.
        const auto near = TrySamplePosition(place, SAMPLE_PATH_DISTANCE, filter);
        return near ? End{true, near} : End{false, TrySamplePosition(place, farAway, filter)};
    };
    const End start = snap(position), end = snap(target);

    std::vector<Vec3> corners;
    PathStatus status = PathStatus::Invalid;
    if (start.onGround && end.onGround) {
        status = Navigation::FindPath(*start.onGround, *end.onGround, corners, filter);
        // Without corners from the search, a straight line joins the two ends. `status` still
        // tells how the search went.
        if (corners.empty()) corners = {*start.onGround, *end.onGround};
    } else if (start.onGround) {
        corners = {*start.onGround};
    }
    if (!start.isNear) corners.insert(corners.begin(), position);
    // If the start has no ground, the list so far holds just `position`, so the target is added
    // even when it lies on the ground. The result then is {position, target}.
    if (!end.isNear || !start.onGround) corners.push_back(target);
    if (pathStatus) *pathStatus = status;
    return corners;
}

Vec3 NavigationUtility::TryGetNearestWaypoint(Vec3 from, Vec3 to, Filter filter) {
    constexpr float worthwhile = 3;
    if (glm::distance(from, to) < worthwhile) return to;
    const std::vector<Vec3> corners = CalculatePath(from, to, filter);
    // The first corner is the start and is passed over. With further corners at distances 1, 2 and
    // 5, the one at 5 is chosen, so a walker isn't sent to points it has all but reached.
    const auto found = std::find_if(corners.begin() + 1, corners.end(), [&](Vec3 corner) { return glm::distance(from, corner) >= worthwhile; });
    return found == corners.end() ? to : *found;
}

}
