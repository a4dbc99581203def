/*
 * Builds a map from its plan once per scene, notes its food and odd spots, and hands out the kept
 * result.
 */
#include "game/events/rounds/map_inventory.h"

#include <map>

#include "engine/application/shared_state.h"
#include "engine/maps/map_builder.h"
#include "engine/scenes/scenes.h"
#include "game/events/rounds/oddity_hunt.h"

namespace game::events {

namespace {

engine::SharedState<std::map<int, MapInventory>> counted;

MapInventory Count(const engine::MapPlan& plan) {
    engine::Object& root = engine::Object::Create("Counted");
    engine::MapBuilder builder(plan, root);
    plan.PutThings(builder);
    MapInventory inventory;
    for (const rounds::ObjScore* const food : root.GetAllBelow<rounds::ObjScore>(true)) {
        inventory.food.push_back(food->thisType);
        if (const auto* const swapping = food->TryGetParameter<SwappingItem>()) ++inventory.oddSpots[swapping->stageId];
    }
    // The inventory holds types and counts, not objects, so the map can go before it is returned.
    engine::Destroy(&root);
    return inventory;
}

}

const MapInventory* MapInventory::Of(int sceneId) {
    const auto known = counted->find(sceneId);
    if (known != counted->end()) return &known->second;
    const auto* const plan = engine::Resources::Load<engine::MapPlan>(engine::Scenes::ListedName(sceneId));
    // Entries of a std::map stay where they are as others are added, so pointers handed out
    // earlier remain valid.
    return plan ? &counted->emplace(sceneId, Count(*plan)).first->second : nullptr;
}

}
