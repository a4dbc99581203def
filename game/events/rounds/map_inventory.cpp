#include "game/events/rounds/map_inventory.h"

#include <map>

#include "engine/application/shared_state.h"
#include "engine/maps/map_builder.h"
#include "engine/scenes/scenes.h"
#include "game/events/rounds/oddity_hunt.h"

namespace game::events {

namespace {

engine::SharedState<std::map<int, MapInventory>> counted;

const engine::MapPlan* PlanOf(int sceneId) { return engine::Resources::Load<engine::MapPlan>(engine::Scenes::ListedName(sceneId)); }

MapInventory Count(const engine::Object& map) {
    MapInventory inventory;
    for (const rounds::ObjScore* const food : map.GetAllBelow<rounds::ObjScore>(true)) {
        inventory.food.push_back(food->thisType);
        if (const auto* const swapping = food->TryGetParameter<SwappingItem>()) ++inventory.oddSpots[swapping->stageId];
    }
    return inventory;
}

}

void MapInventory::LayOut(int sceneId, const std::function<void(engine::MapBuilder&)>& look) {
    const engine::MapPlan* const plan = PlanOf(sceneId);
    if (!plan) return;
    engine::Object& root = engine::Object::Create("Laid out");
    engine::MapBuilder builder(*plan, root);
    plan->PutThings(builder);
    look(builder);
    engine::Destroy(&root);
}

const MapInventory* MapInventory::Of(int sceneId) {
    if (!counted->contains(sceneId)) {
        LayOut(sceneId, [&](const engine::MapBuilder& map) { counted->emplace(sceneId, Count(map.Root())); });
    }
    const auto known = counted->find(sceneId);
    return known == counted->end() ? nullptr : &known->second;
}

}
