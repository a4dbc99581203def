/*
 * Keeps track of what stands on a map while it is being filled, and tells where there is room for
 * more. Put copies a thing and records its footprint in `standing`, and Enter notes its index in
 * each grid cell it may reach. The questions about room go through IsAnyWithin, which looks only
 * at the cells nearby and leaves the exact answer to Touch. Tints and shuffles draw from one
 * stream seeded by the plan, so the order of calls decides the outcome.
 */
#include "engine/maps/map_builder.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/model.h"
#include "engine/physics/collider.h"

namespace engine {

namespace {
constexpr float gridCell = 16;  // units
}

MapBuilder::MapBuilder(const MapPlan& plan, Object& root)
    : plan(plan),
      random(static_cast<std::uint64_t>(plan.seed)),
      root(root),
      gridSize(1 + static_cast<int>((std::max(plan.Size().x, plan.Size().y) + 2 * plan.beyond) / gridCell)),
      grid(gridSize * gridSize) {}

Vec2 MapBuilder::SizeOf(const Object& thing) const {
    // Measured once for each thing and kept by its address, so a later change to its box goes
    // unnoticed. Without a box it counts as 1 by 1.
    const auto [size, isNew] = sizes.try_emplace(&thing, Vec2(1));
    const BoxCollider* const box = isNew ? thing.Get<BoxCollider>() : nullptr;
    if (box) size->second = {box->Size().x, box->Size().z};
    return size->second;
}

MapBuilder::Footprint MapBuilder::FootprintOf(const Object& thing, Vec2 place, float angle, Vec2 stretch) const {
    const float turn = glm::radians(angle);
    const Vec2 half = SizeOf(thing) * stretch / 2.0f;
    // The direction is the thing's own x axis after the turn, seen on the ground. The radius
    // reaches to the corners, for a quick first test.
    return {&thing, place, half, {std::cos(turn), -std::sin(turn)}, glm::length(half)};
}

// Two boxes are apart if a line along one of their sides can pass between them.
bool MapBuilder::Touch(const Footprint& a, const Footprint& b, float space) {
    const Vec2 offset = b.middle - a.middle;
    const float furthest = a.radius + b.radius + space;
    // Circles around the boxes settle most distant pairs cheaply. Boxes exactly `space` apart
    // count as apart, here and below.
    if (glm::dot(offset, offset) >= furthest * furthest) return false;
    const auto across = [](Vec2 direction) { return Vec2(-direction.y, direction.x); };
    const auto reach = [&](const Footprint& box, Vec2 axis) {
        return box.half.x * std::abs(glm::dot(box.along, axis)) + box.half.y * std::abs(glm::dot(across(box.along), axis));
    };
    for (const Vec2 axis : {a.along, across(a.along), b.along, across(b.along)}) {
        if (std::abs(glm::dot(offset, axis)) >= reach(a, axis) + reach(b, axis) + space) return false;
    }
    return true;
}

// What stands beyond the grid is in the cells at its edge.
MapBuilder::Patch MapBuilder::CellsAround(const Footprint& thing, float space) const {
    const auto cellAt = [&](Vec2 place) {
        return glm::clamp(glm::ivec2(glm::floor(place / gridCell)) + gridSize / 2, glm::ivec2(0), glm::ivec2(gridSize - 1));
    };
    // A negative space, which lets things overlap, doesn't narrow the search; Touch takes it into
    // account.
    const float reach = thing.radius + std::max(space, 0.0f);
    return {cellAt(thing.middle - reach), cellAt(thing.middle + reach)};
}

void MapBuilder::Enter(int thing) {
    const Patch cells = CellsAround(standing[thing], 0);
    for (int y = cells.first.y; y <= cells.last.y; ++y) {
        for (int x = cells.first.x; x <= cells.last.x; ++x) grid[y * gridSize + x].push_back(thing);
    }
}

// A thing lies in several cells, so `counts` may be asked about it more than once. The search ends
// at the first true; a test that returns false throughout sees all that touch.
template<class Test> bool MapBuilder::IsAnyWithin(const Footprint& own, float space, Test counts) const {
    const Patch cells = CellsAround(own, space);
    for (int y = cells.first.y; y <= cells.last.y; ++y) {
        for (int x = cells.first.x; x <= cells.last.x; ++x) {
            for (const int each : grid[y * gridSize + x]) {
                if (Touch(own, standing[each], space) && counts(each)) return true;
            }
        }
    }
    return false;
}

bool MapBuilder::IsFree(const Object& thing, Vec2 place, float angle, std::string_view on, float space) const {
    const Vec2 half = SizeOf(thing) / 2.0f;
    const Vec2 reach = glm::abs(place) + glm::length(half);
    if (on.find(MapPlan::outside) == on.npos) {
        const Vec2 border = plan.Size() / 2.0f, inner = glm::max(border - plan.largestHole, Vec2(0));
        if (glm::any(glm::greaterThan(reach, border))) return false;
        // Rounds off the plan's corners. With a border of 50 and a largest hole of 10, a place at
        // (47, 48) is 7 and 8 past the inner rectangle, about 10.6 away, and is refused.
        if (glm::length(glm::max(glm::abs(place) - inner, Vec2(0))) > plan.largestHole) return false;
    }
    // The quickest answers come first: a map asks tens of thousands of times.
    if (IsAnyWithin(FootprintOf(thing, place, angle, Vec2(1)), space, [](int) { return true; })) return false;
    // The kind of ground is asked for at the middle alone, not under the whole footprint.
    if (on.find(plan.SignAt(place)) == on.npos || plan.IsOnBand(place, std::min(half.x, half.y))) return false;
    for (const Vec2 clearing : plan.clearings) {
        const float part = (glm::distance(clearing, place) - std::max(half.x, half.y)) / plan.clearingRadius;
        // What may stand in a clearing grows with the distance from its middle. With a radius of
        // 10 and a largest size of 4, a thing 2 wide fits at distance 6, where (6 - 1) / 10 * 4 =
        // 2, but not at 5, where only 1.6 is allowed.
        if (part < 1 && 2 * std::max(half.x, half.y) > plan.largestInClearing * std::max(part, 0.0f)) return false;
    }
    constexpr float sight = 7, small = 2.6f;
    const float radius = glm::length(half);
    const auto hides = [&](Vec2 spot) { return glm::distance(spot, place) < sight + radius; };
    // Small things may stand near a spared spot. One with a radius of 3 has to keep 10 units away.
    return radius <= small || std::ranges::none_of(plan.spared, hides);
}

const Object* MapBuilder::InTheWay(const Object& thing, Vec2 place, float angle, float space, Vec2 stretch) const {
    const int none = static_cast<int>(standing.size());
    int first = none;
    IsAnyWithin(FootprintOf(thing, place, angle, stretch), space, [&](int each) {
        // The lowest index is what was put first, whatever order the cells are searched in.
        // Returning false keeps the search going.
        first = std::min(first, each);
        return false;
    });
    return first < none ? standing[first].thing : nullptr;
}

bool MapBuilder::HasRoomInRow(const Object& thing, Vec2 place, float angle, const std::vector<Ref<Object>>& row) const {
    constexpr float leaning = 0.3f;
    // Others may overlap by up to 0.3 units. The row lists the things copied from, not the copies,
    // so any copy of one of them is passed over.
    return !IsAnyWithin(FootprintOf(thing, place, angle, Vec2(1)), -leaning, [&](int other) {
        return std::ranges::none_of(row, [&](const Ref<Object>& each) { return each.Get() == standing[other].thing; });
    });
}

// Doesn't ask whether there is room; that is up to the caller. The footprint has to be in
// `standing` before Enter, which reads it by index.
Object& MapBuilder::Put(const Object& thing, Vec2 place, float angle, Vec2 stretch) {
    Object& copy = Instantiate(thing, &root);
    standing.push_back(FootprintOf(thing, place, angle, stretch));
    standing.back().copy = &copy;
    Enter(static_cast<int>(standing.size()) - 1);
    copy.transform.SetLocalPosition({place.x, 0, place.y});
    copy.transform.SetLocalAngles({0, angle, 0});
    if (stretch != Vec2(1)) copy.transform.SetLocalScale({stretch.x, 1, stretch.y});
    if (Model* const model = copy.Get<Model>()) {
        const float light = random.Float(1 - plan.variety, 1);
        // The second value is the mean of `light` and another draw, which shifts the hue a little:
        // 0.9 and 0.8 give 0.85.
        model->tint = model->tint * Color(light, random.Float(1 - plan.variety, 1) * 0.5f + light * 0.5f, light, 1);
    }
    return copy;
}

void MapBuilder::LeaveOut(const Object& thing) {
    if (!thing.Get<Model>()) return;
    // Uses up the two draws Put would have made for the tint, so that what follows comes out as if
    // the thing had been put.
    for (int shade = 0; shade < 2; ++shade) random.Float(0, 1);
}

std::vector<Vec2> MapBuilder::Cells(std::string_view on) {
    // Whole cells beyond the plan are searched too, with negative rows and columns on the near
    // sides.
    const int around = static_cast<int>(plan.beyond / plan.cell);
    std::vector<Vec2> cells;
    for (int row = -around; row < plan.Rows() + around; ++row) {
        for (int column = -around; column < plan.Columns() + around; ++column) {
            if (on.find(plan.Sign(column, row)) != on.npos) cells.push_back(plan.CellMiddle(column, row));
        }
    }
    random.Shuffle(cells);
    return cells;
}

void MapBuilder::AddSpotsOf(const Object& thing, std::vector<Spot>& spots) const {
    for (const Footprint& each : standing) {
        // Adds to what the list already holds. The radius is the mean of both half sides, so a
        // long box is taken as a circle.
        if (each.thing == &thing) spots.push_back({each.middle, (each.half.x + each.half.y) / 2});
    }
}

std::vector<Object*> MapBuilder::CopiesOf(const Object& thing) const {
    std::vector<Object*> copies;
    for (const Footprint& each : standing) {
        if (each.thing == &thing) copies.push_back(each.copy);
    }
    return copies;
}

void MapBuilder::Move(Object& copy, Vec2 place) {
    for (int i = 0; i < static_cast<int>(standing.size()); ++i) {
        if (standing[i].copy != &copy) continue;
        standing[i].middle = place;
        // The old cells keep their entry, but Touch reads the new footprint, so a search there
        // judges it by where it stands now. Angle and size stay as they were put.
        Enter(i);  // where it was it reaches nothing any more
    }
    copy.transform.SetLocalPosition({place.x, 0, place.y});
}

}
