#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/maths/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// A level rectangle around the object that can be walked on, except where colliders without a body stand.
class WalkableGround : public Component {
public:
    Vec2 size{10};  // along the object's x and z
    int area = 0;   // a kind of ground, which a filter's mask can leave out

    static void Describe(Fields<WalkableGround>& fields) {
        fields("size", &WalkableGround::size);
        fields("area", &WalkableGround::area).Range(0, 15);
    }

    void OnEnabled() override;
    void OnDisabled() override;
};

// Who walks: each type has its own distance from walls and its own steps.
struct AgentType {
    float radius = 0.5f;
    float height = 2;
    float step = 0.4f;
};

struct WalkFilter {
    int areas = -1;  // a bit for each area; -1 allows all
    int agent = 0;   // the index of an agent type; past the end it's the last one
};

enum class PathStatus {
    Complete,
    Partial,  // leads to the reachable place nearest to the target
    Invalid,  // begins or ends off the ground
};

// Finds ways over the walkable ground, which is looked at when it is first asked for. Main thread only.
class Navigation {
public:
    static std::span<const AgentType> AgentTypes();
    static void SetAgentTypes(std::vector<AgentType> types);  // at least one

    static std::optional<Vec3> NearestPoint(Vec3 position, float distance, WalkFilter filter = {});
    // From the start to the target, both on the ground; empty if invalid.
    static PathStatus FindPath(Vec3 from, Vec3 to, std::vector<Vec3>& corners, WalkFilter filter = {});

    // After walls were moved. Walkable ground that comes or goes is noticed.
    static void Refresh();
    static void Reset();
};

void RegisterNavigation();

}
