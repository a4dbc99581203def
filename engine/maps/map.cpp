#include "engine/maps/map.h"

#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"

namespace engine {

void Map::OnCreated() {
    if (!plan) return;
    MapBuilder builder(*plan, object);
    for (const auto& things : plan->things) things->PutInto(builder);
}

}
