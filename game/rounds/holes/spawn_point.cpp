/*
 * Picks, counts and switches spawn points by a flag that each of them keeps. Choosing a point
 * doesn't take it: whoever puts a hole there has to set the flag to false, or the next choice may
 * give the same point again.
 */
#include "game/rounds/holes/spawn_point.h"

#include <vector>

#include "engine/maths/random.h"
#include "engine/objects/object.h"

namespace game::rounds {

SpawnPoint* SpawnPoint::GetRandomEnablePoint(std::span<const engine::Ref<SpawnPoint>> points) {
    std::vector<SpawnPoint*> free;
    for (const engine::Ref<SpawnPoint>& point : points) {
        if (point && point->isEnable()) free.push_back(point.Get());
    }
    return free.empty() ? nullptr : engine::Random::Pick(free);
}

int SpawnPoint::GetEnabledPointsCount(std::span<const engine::Ref<SpawnPoint>> points) {
    return static_cast<int>(std::ranges::count_if(points, [](const auto& point) { return point && point->isEnable(); }));
}

void SpawnPoint::SetEnableState(std::span<const engine::Ref<SpawnPoint>> points, bool newState) {
    for (const engine::Ref<SpawnPoint>& point : points) {
        if (point) point->SetEnableState(newState);
    }
}

void SpawnPoint::Free(const engine::Object& hole) {
    // Finds the point through the parents, so a hole that hangs below none frees nothing.
    if (SpawnPoint* point = hole.GetInParents<SpawnPoint>()) point->SetEnableState(true);
}

}
