#include "game/rounds/scenery/map_border.h"

#include "engine/maps/map.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"

namespace game::rounds {

namespace {

float RadiusOf(const engine::Transform& hole) {
    const auto* const opening = hole.object.Get<engine::Opening>();
    return opening ? opening->Radius() : 0;
}

// How far its middle keeps off the border. The rim may lie on the hedge a little, or a large hole would only touch what
// stands in the corners. One that a skin has made larger than any other gets just as far.
float DistanceFromBorder(const engine::Transform& hole) {
    constexpr float inside = 0.9f;  // share of the opening
    const float radius = inside * RadiusOf(hole);
    const GameController* const settings = LocalInformation::round.place;
    if (!settings || settings->levelsLimits.empty()) return radius;
    const float fullGrown = settings->levelsLimits.back() * settings->holeSizeUpKoef;
    return radius * std::min(fullGrown / hole.LocalScale().x, 1.0f);
}

}

engine::Vec3 NearestOnMap(const engine::Transform& hole, engine::Vec3 position) {
    const auto& location = LocalInformation::locationGO;
    const auto* const map = location ? location->GetBelow<engine::Map>() : nullptr;
    if (!map || !map->plan) return position;

    const float radius = DistanceFromBorder(hole);
    // The map may lie across.
    const engine::Vec2 size = map->plan->Size();
    const engine::Vec3 half = glm::abs(map->transform.Rotation() * engine::Vec3(size.x / 2, 0, size.y / 2));
    const auto inside = [&](float value, float limit) { return std::clamp(value, radius - limit, limit - radius); };
    return {inside(position.x, std::max(half.x, radius)), position.y, inside(position.z, std::max(half.z, radius))};
}

bool CanGetUnder(const engine::Transform& hole, engine::Vec3 position) {
    constexpr float falls = 0.9f;  // share of the opening; nearer to the rim it may stay up
    return glm::distance(NearestOnMap(hole, position), position) <= falls * RadiusOf(hole);
}

void KeepOnMap(engine::Transform& hole) {
    const engine::Vec3 position = hole.Position();
    const engine::Vec3 kept = NearestOnMap(hole, position);
    if (kept != position) hole.SetPosition(kept);
}

}
