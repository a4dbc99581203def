#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/maps/map_plan.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"

namespace engine {

// A map while it is laid out: knows what stands already, and makes the objects.
class MapBuilder {
public:
    // The things become children of `root`, which may be turned later.
    MapBuilder(const MapPlan& plan, Object& root);

    const MapPlan& plan;
    RandomStream random;

    // Whether a thing may stand there: on ground of the kinds `on`, off roads, `space` away from all others.
    bool IsFree(const Object& thing, Vec2 place, float angle, std::string_view on, float space) const;
    // The template of what stands there already; null if nothing does. `stretch` makes the thing longer and wider.
    const Object* InTheWay(const Object& thing, Vec2 place, float angle, float space, Vec2 stretch = Vec2(1)) const;
    // Whether one of a row, such as a fence, has room there. It may lean on things, and closes up with the kinds of `row`.
    bool HasRoomInRow(const Object& thing, Vec2 place, float angle, const std::vector<Ref<Object>>& row) const;
    // `angle` in degrees about the upright axis.
    Object& Put(const Object& thing, Vec2 place, float angle, Vec2 stretch = Vec2(1));

    // Leaves a thing out, but takes the chance that Put would have: so a gap moves nothing that comes later.
    void LeaveOut(const Object& thing);

    // The middles of all cells of these kinds, in random order.
    std::vector<Vec2> Cells(std::string_view on);
    // The copies of a template that stand already.
    struct Spot {
        Vec2 middle;
        float radius;  // about as far as the thing reaches
    };
    void AddSpotsOf(const Object& thing, std::vector<Spot>& spots) const;
    // The same as the objects themselves, for who does something with them or sets one somewhere else.
    std::vector<Object*> CopiesOf(const Object& thing) const;
    void Move(Object& copy, Vec2 place);
    // Length and width of a template's box, as seen from above.
    Vec2 SizeOf(const Object& thing) const;

private:
    struct Footprint {
        const Object* thing;
        Vec2 middle;
        Vec2 half;
        Vec2 along;  // the direction of its x axis
        float radius;
        Object* copy = nullptr;
    };
    // The cells of a grid over the map that a thing may reach.
    struct Patch {
        glm::ivec2 first, last;
    };
    static bool Touch(const Footprint& a, const Footprint& b, float space);
    Patch CellsAround(const Footprint& thing, float space) const;
    void Enter(int thing);  // into its cells
    // Whether one that stands within `space` also `counts`, by its number.
    template<class Test> bool IsAnyWithin(const Footprint& own, float space, Test counts) const;
    Footprint FootprintOf(const Object& thing, Vec2 place, float angle, Vec2 stretch) const;

    Object& root;
    std::vector<Footprint> standing;
    int gridSize;                        // cells along each side
    std::vector<std::vector<int>> grid;  // by cell: which of them reach into it
    mutable std::unordered_map<const Object*, Vec2> sizes;
};

}
