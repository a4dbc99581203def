/*
 * Turns the enabled `WalkableGround` rectangles, less the walls on them, into a navigation mesh
 * for each agent type, and finds points and paths on it. Recast makes polygons from the grounds;
 * Detour makes a mesh of them and searches it. Everything goes through the shared `state`:
 * `QueryFor` builds a mesh when its agent type is first asked for, and `Refresh` throws all meshes
 * away. Walls are read only during a build, so a changed wall counts after the next `Refresh`.
 */
#include "engine/navigation/navigation.h"

#include <algorithm>
#include <array>
#include <memory>

#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <DetourNavMeshQuery.h>
#include <Recast.h>

#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"

namespace engine {

namespace {

constexpr float cellHeight = 0.1f;
constexpr int mostCells = 1024;      // on each side of the map
constexpr float onTheGround = 0.5f;  // how far a path's ends may lie from it
constexpr int longestPath = 1024;

// The libraries' objects must go back through their own free functions, so each pointer type
// carries the one that fits.
template<class T, void (*Free)(T*)>
struct Freeing {
    void operator()(T* pointer) const { Free(pointer); }
};
template<class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freeing<T, Free>>;

// The query refers to the mesh, so it is declared after it and destroyed first. Both are null
// where there is nothing to walk on.
struct Walk {
    Owned<dtNavMesh, dtFreeNavMesh> mesh;
    Owned<dtNavMeshQuery, dtFreeNavMeshQuery> query;
};

struct State {
    // Must never be empty, since `QueryFor` clamps to the last index; `SetAgentTypes` ignores an
    // empty list for that reason.
    std::vector<AgentType> agents{AgentType{}};
    // Not owned: each ground adds itself when enabled and takes itself out when disabled.
    std::vector<const WalkableGround*> grounds;
    std::vector<std::optional<Walk>> walks;  // by agent type, made when first asked for
};
State state;

// The corners of a level rectangle, in order around it.
std::array<Vec3, 4> Corners(const Transform& transform, Vec3 center, float halfX, float halfZ) {
    return {transform.ToWorld(center + Vec3(-halfX, 0, -halfZ)), transform.ToWorld(center + Vec3(-halfX, 0, halfZ)),
            transform.ToWorld(center + Vec3(halfX, 0, halfZ)), transform.ToWorld(center + Vec3(halfX, 0, -halfZ))};
}

void LeaveOutWalls(rcContext& context, rcCompactHeightfield& field) {
    for (const BoxCollider* wall : FindAllAnywhere<BoxCollider>()) {
        if (wall->IsTrigger() || !wall->IsEnabled() || wall->GetBody()) continue;
        const Vec3 half = wall->Size() / 2.0f;
        const std::array<Vec3, 4> corners = Corners(wall->transform, wall->Center(), half.x, half.z);
        const float middle = wall->WorldCenter().y;
        const float halfHeight = half.y * std::abs(wall->transform.WorldScale().y);
        // One cell lower, so that a wall standing right on the ground still covers it once heights
        // are rounded to cells.
        const float lowest = middle - halfHeight - cellHeight;
        rcMarkConvexPolyArea(&context, &corners[0].x, 4, lowest, middle + halfHeight, RC_NULL_AREA, field);
    }
}

// Cells, then regions, outlines and polygons, as the library's stages follow on each other.
bool MakePolygons(const AgentType& agent, rcPolyMesh& polygons, float cellSize, const Vec3& from, const Vec3& to) {
    rcContext context(false);
    int width = 0, depth = 0;
    rcCalcGridSize(&from.x, &to.x, cellSize, &width, &depth);
    // Rounded to the careful side: a height of 1.75 becomes 18 cells, a step of 0.35 only 3.
    const int height = static_cast<int>(std::ceil(agent.height / cellHeight));
    const int step = static_cast<int>(agent.step / cellHeight);
    const int radius = static_cast<int>(std::ceil(agent.radius / cellSize));

    const Owned<rcHeightfield, rcFreeHeightField> cells(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *cells, width, depth, &from.x, &to.x, cellSize, cellHeight)) return false;
    for (const WalkableGround* ground : state.grounds) {
        const std::array<Vec3, 4> corners = Corners(ground->transform, Vec3(0), ground->size.x / 2, ground->size.y / 2);
        const int triangles[] = {0, 1, 2, 0, 2, 3};
        const auto area = static_cast<unsigned char>(ground->area + 1);  // 0 means no ground
        const unsigned char areas[] = {area, area};
        rcRasterizeTriangles(&context, &corners[0].x, 4, triangles, areas, 2, *cells, step);
    }
    const Owned<rcCompactHeightfield, rcFreeCompactHeightfield> field(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, height, step, *cells, *field)) return false;
    LeaveOutWalls(context, *field);
    // Comes after the walls are left out, so that the agent's radius is kept clear of them as well
    // as of the ground's rim.
    if (!rcErodeWalkableArea(&context, radius, *field)) return false;
    if (!rcBuildDistanceField(&context, *field) || !rcBuildRegions(&context, *field, 0, 8, 20)) return false;

    const Owned<rcContourSet, rcFreeContourSet> outlines(rcAllocContourSet());
    // No edge of an outline is to be longer than 12 units, given here in cells: 48 for cells of
    // 0.25.
    if (!rcBuildContours(&context, *field, 1.3f, static_cast<int>(12 / cellSize), *outlines)) return false;
    return rcBuildPolyMesh(&context, *outlines, 6, polygons);
}

// Null if nothing is left to walk on, or more than a map can hold.
Owned<dtNavMesh, dtFreeNavMesh> MakeMesh(const AgentType& agent, rcPolyMesh& polygons) {
    // Takes back the 1 added to each area for the cells: area 0 gets the flag 1 and area 2 the
    // flag 4, which `FilterFor` matches against the wanted areas. Sixteen bits have room for areas
    // 0 to 15.
    for (int i = 0; i < polygons.npolys; ++i) polygons.flags[i] = static_cast<unsigned short>(1 << (polygons.areas[i] - 1));

    dtNavMeshCreateParams parts{};
    parts.verts = polygons.verts;
    parts.vertCount = polygons.nverts;
    parts.polys = polygons.polys;
    parts.polyAreas = polygons.areas;
    parts.polyFlags = polygons.flags;
    parts.polyCount = polygons.npolys;
    parts.nvp = polygons.nvp;
    parts.walkableHeight = agent.height;
    parts.walkableRadius = agent.radius;
    parts.walkableClimb = agent.step;
    std::copy_n(polygons.bmin, 3, parts.bmin);
    std::copy_n(polygons.bmax, 3, parts.bmax);
    parts.cs = polygons.cs;
    parts.ch = polygons.ch;
    parts.buildBvTree = true;

    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&parts, &data, &size)) return nullptr;
    Owned<dtNavMesh, dtFreeNavMesh> mesh(dtAllocNavMesh());
    if (dtStatusFailed(mesh->init(data, size, DT_TILE_FREE_DATA))) return nullptr;
    return mesh;
}

Walk MakeWalk(const AgentType& agent) {
    Walk walk;
    if (state.grounds.empty()) return walk;
    Vec3 from(std::numeric_limits<float>::max());
    Vec3 to = -from;
    for (const WalkableGround* ground : state.grounds) {
        for (const Vec3& corner : Corners(ground->transform, Vec3(0), ground->size.x / 2, ground->size.y / 2)) {
            from = glm::min(from, corner);
            to = glm::max(to, corner);
        }
    }
    // The largest wins: radius 0.5 on a map of 100 by 300 asks for 0.25, 0.098 and 0.293, so cells
    // are 0.293 wide and the longer side just fits into `mostCells`.
    const float cellSize = std::max({agent.radius / 2, (to.x - from.x) / mostCells, (to.z - from.z) / mostCells, 0.05f});
    // Level ground alone would give bounds without any height.
    to.y += agent.height;

    const Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    if (MakePolygons(agent, *polygons, cellSize, from, to)) walk.mesh = MakeMesh(agent, *polygons);
    if (!walk.mesh) {
        Log::Warning("an agent of radius {} has no ground to walk on, or too much for one map; it finds no way", agent.radius);
        // `QueryFor` keeps this empty walk, so the warning comes once for each build and not with
        // every query.
        return walk;
    }
    walk.query.reset(dtAllocNavMeshQuery());
    walk.query->init(walk.mesh.get(), 4096);
    return walk;
}

// Null where there is nothing to walk on.
const dtNavMeshQuery* QueryFor(int agent) {
    const int last = static_cast<int>(state.agents.size()) - 1;
    // A number out of range falls to the first or last type.
    const int index = std::clamp(agent, 0, last);
    state.walks.resize(state.agents.size());
    // An empty walk counts as made, so a failed build is not tried again before `Refresh`. That
    // call also ends the life of the query returned here.
    if (!state.walks[index]) state.walks[index] = MakeWalk(state.agents[index]);
    return state.walks[index]->query.get();
}

dtQueryFilter FilterFor(const WalkFilter& filter) {
    dtQueryFilter wanted;
    wanted.setIncludeFlags(static_cast<unsigned short>(filter.areas));
    return wanted;
}

struct Spot {
    dtPolyRef polygon = 0;
    Vec3 point{0};
};

std::optional<Spot> FindSpot(const dtNavMeshQuery& query, Vec3 position, float distance, const dtQueryFilter& filter) {
    Spot spot;
    const Vec3 reach(distance);
    query.findNearestPoly(&position.x, &reach.x, &filter, &spot.polygon, &spot.point.x);
    // The search covers a box, whose corners lie farther off than `distance`: at 0.5, a point 0.4
    // off along each axis is found although it is 0.69 away.
    if (spot.polygon == 0 || glm::distance(spot.point, position) > distance) return {};
    return spot;
}

}

void WalkableGround::OnEnabled() {
    state.grounds.push_back(this);
    Navigation::Refresh();
}

void WalkableGround::OnDisabled() {
    std::erase(state.grounds, this);
    Navigation::Refresh();
}

std::span<const AgentType> Navigation::AgentTypes() { return state.agents; }

void Navigation::SetAgentTypes(std::vector<AgentType> types) {
    if (!types.empty()) state.agents = std::move(types);
    Refresh();
}

std::optional<Vec3> Navigation::NearestPoint(Vec3 position, float distance, WalkFilter filter) {
    const dtNavMeshQuery* const query = QueryFor(filter.agent);
    const std::optional<Spot> spot = query ? FindSpot(*query, position, distance, FilterFor(filter)) : std::nullopt;
    if (!spot) return {};
    return spot->point;
}

PathStatus Navigation::FindPath(Vec3 from, Vec3 to, std::vector<Vec3>& corners, WalkFilter filter) {
    corners.clear();
    const dtNavMeshQuery* const query = QueryFor(filter.agent);
    if (!query) return PathStatus::Invalid;
    const dtQueryFilter wanted = FilterFor(filter);
    const std::optional<Spot> start = FindSpot(*query, from, onTheGround, wanted);
    const std::optional<Spot> target = FindSpot(*query, to, onTheGround, wanted);
    if (!start || !target) return PathStatus::Invalid;

    std::array<dtPolyRef, longestPath> polygons;
    int count = 0;
    query->findPath(start->polygon, target->polygon, &start->point.x, &target->point.x, &wanted,
                    polygons.data(), &count, longestPath);
    if (count == 0) return PathStatus::Invalid;
    // Without a full way the search still returns polygons leading as near as it got, so the last
    // one tells whether the target was reached.
    const bool isComplete = polygons[count - 1] == target->polygon;
    Vec3 end = target->point;
    // The target lies outside the polygons found, so the path ends at the nearest point of the
    // last one.
    if (!isComplete) query->closestPointOnPoly(polygons[count - 1], &target->point.x, &end.x, nullptr);

    // As large as it can get, because the library writes straight into it as plain floats; cut to
    // the corners found afterwards.
    corners.resize(longestPath);
    int found = 0;
    query->findStraightPath(&start->point.x, &end.x, polygons.data(), count,
                            &corners[0].x, nullptr, nullptr, &found, longestPath);
    corners.resize(found);
    return isComplete ? PathStatus::Complete : PathStatus::Partial;
}

// Builds nothing itself, so several changes between two queries cost one build for each agent type
// asked for.
void Navigation::Refresh() { state.walks.clear(); }

// Drops the grounds and agent types too and leaves one default type. A ground that is still
// enabled counts again only once it is enabled anew.
void Navigation::Reset() { state = {}; }

void RegisterNavigation() { ComponentTypes::Add<WalkableGround>("WalkableGround"); }

}
