#pragma once

#include <optional>
#include <vector>

#include "engine/maps/map_plan.h"
#include "engine/objects/ref.h"

namespace game::events {

// Where the odd things of an oddity hunt hide on a map: some ordinary things of one kind, in all parts of the map, give way
// in the rounds of a stage. Where there are none of them, some move to. In a map's plan, after all that it chooses from:
//
//     <hide stage="0" among="farm/hen-white, farm/hen-brown" on="gy."/>
class OddSpots : public engine::MapThings {
public:
    static void Describe(engine::Fields<OddSpots>& fields);
    void PutInto(engine::MapBuilder& map) const override;

private:
    static constexpr int parts = 8;  // of the map, around its middle
    static int PartOf(engine::Vec2 place);

    bool IsApart(engine::Vec2 place, const std::vector<engine::Vec2>& chosen, const engine::MapPlan& plan) const;
    std::vector<engine::Object*> Choose(engine::MapBuilder& map, std::vector<engine::Object*> likes) const;
    std::optional<engine::Vec2> FindRoom(engine::MapBuilder& map, const engine::Object& thing, int part, const std::vector<engine::Vec2>& chosen) const;

    int stage = 0;
    int count = 12;
    float apart = 30;      // from one to the next
    float fromEntry = 22;  // from the first places where holes come in
    std::string on;        // signs of the ground that they may move to
    std::vector<engine::Ref<engine::Object>> among;
};

}
