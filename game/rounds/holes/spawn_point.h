#pragma once

#include <span>

#include "engine/objects/component_type.h"

namespace game::rounds {

// A place where holes are put on the map. A hole that stands there is its child and keeps it taken.
class SpawnPoint : public engine::Component {
public:
    engine::Transform& getTransform() { return transform; }
    bool isEnable() const { return _isEnable; }  // free for a hole
    void SetEnableState(bool newState) { _isEnable = newState; }

    // Any of the free ones; null if there is none.
    static SpawnPoint* GetRandomEnablePoint(std::span<const engine::Ref<SpawnPoint>> points);
    static int GetEnabledPointsCount(std::span<const engine::Ref<SpawnPoint>> points);
    static void SetEnableState(std::span<const engine::Ref<SpawnPoint>> points, bool newState);
    // The one that the hole stands on becomes free.
    static void Free(const engine::Object& hole);

private:
    bool _isEnable = true;
};

}
