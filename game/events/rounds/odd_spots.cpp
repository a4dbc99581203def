/*
 * Picks ordinary things on a map and marks them as places where something odd stands in one stage.
 * PutInto gathers the copies of the templates that it may use, Choose spreads its picks over the
 * parts of the map, and FindRoom looks for new ground when a part has no fitting thing. The things
 * must lie on the map before PutInto runs, as it chooses among their copies.
 */
#include "game/events/rounds/odd_spots.h"

#include <algorithm>
#include <cmath>

#include "engine/log/log.h"
#include "engine/maps/map_builder.h"
#include "game/events/rounds/oddity_hunt.h"

namespace game::events {

using engine::MapBuilder;
using engine::Object;
using engine::Vec2;

namespace {

Vec2 PlaceOf(const Object& thing) {
    const engine::Vec3& place = thing.transform.LocalPosition();
    return {place.x, place.z};
}

}

void OddSpots::Describe(engine::Fields<OddSpots>& fields) {
    fields("stage", &OddSpots::stage).Range(0, EventProgress::stages - 1);
    fields("count", &OddSpots::count).Range(parts, 100);
    fields("apart", &OddSpots::apart).Range(0, 1000);
    fields("fromEntry", &OddSpots::fromEntry).Range(0, 1000);
    fields("on", &OddSpots::on).Required();
    fields("among", &OddSpots::among).Required();
}

int OddSpots::PartOf(Vec2 place) {
    // atan2 gives up to half a turn either way; adding 1 keeps turn positive and % brings the part
    // back to 0 to 7. Place (1, -2) gives turn 0.82, times 8 is 6.59, so part 6.
    const float turn = std::atan2(place.y, place.x) / 6.2832f + 1;
    return static_cast<int>(turn * parts) % parts;
}

bool OddSpots::IsApart(Vec2 place, const std::vector<Vec2>& chosen, const engine::MapPlan& plan) const {
    constexpr std::size_t firstEntries = 4;
    const std::size_t entries = std::min(firstEntries, plan.clearings.size());
    return std::ranges::all_of(chosen, [&](Vec2 other) { return glm::distance(place, other) >= apart; }) &&
           std::all_of(plan.clearings.begin(), plan.clearings.begin() + entries,
                       [&](Vec2 entry) { return glm::distance(place, entry) >= fromEntry; });
}

std::optional<Vec2> OddSpots::FindRoom(MapBuilder& map, const Object& thing, int part, const std::vector<Vec2>& chosen) const {
    for (const Vec2 cell : map.Cells(on)) {
        for (int attempt = 0; attempt < 4; ++attempt) {
            // The offset is up to 0.4 of a cell each way, so with cells 5 wide up to 2.
            const Vec2 place = cell + Vec2(map.random.Float(-0.4f, 0.4f), map.random.Float(-0.4f, 0.4f)) * map.plan.cell;
            if (PartOf(place) == part && IsApart(place, chosen, map.plan) && map.IsFree(thing, place, 0, on, 0.5f)) return place;
        }
    }
    return {};
}

// One part after the other takes its turn, so that none stays empty.
std::vector<Object*> OddSpots::Choose(MapBuilder& map, std::vector<Object*> likes) const {
    std::vector<Object*> chosen;
    std::vector<Vec2> places;
    map.random.Shuffle(likes);
    // The cap on turns ends the search on a crowded map: a count of 12 gives 48 turns, six for
    // each part.
    for (int turn = 0; static_cast<int>(chosen.size()) < count && turn < 4 * count; ++turn) {
        const int part = turn % parts;
        auto found = std::ranges::find_if(likes, [&](const Object* each) {
            return PartOf(PlaceOf(*each)) == part && IsApart(PlaceOf(*each), places, map.plan);
        });
        const bool isThere = found != likes.end();
        // Nothing fitting stands in this part, so a thing from another one is taken to be moved
        // here.
        if (!isThere) found = std::ranges::find_if(likes, [&](const Object* each) { return PartOf(PlaceOf(*each)) != part; });
        if (found == likes.end()) continue;
        if (!isThere) {
            const std::optional<Vec2> room = FindRoom(map, **found, part, places);
            if (!room) continue;
            map.Move(**found, *room);
        }
        places.push_back(PlaceOf(**found));
        chosen.push_back(*found);
        // Erased last, as that invalidates found; it also keeps a thing from being chosen twice.
        likes.erase(found);
    }
    return chosen;
}

void OddSpots::PutInto(MapBuilder& map) const {
    std::vector<Object*> likes;
    for (const engine::Ref<Object>& thing : among) {
        for (Object* const copy : map.CopiesOf(*thing)) likes.push_back(copy);
    }
    const std::vector<Object*> chosen = Choose(map, std::move(likes));
    for (Object* const thing : chosen) {
        auto swapping = std::make_unique<SwappingItem>();
        // replaceObjects stays empty, so the round puts in the stage's own picture.
        swapping->stageId = stage;
        thing->Get<rounds::ObjScore>()->AddParameter(std::move(swapping));
    }
    if (static_cast<int>(chosen.size()) == count) return;
    engine::Log::Warning("data/maps/{}.xml: stage {} has room for {} odd things, not for {}", map.plan.Name(), stage, chosen.size(), count);
}

}
