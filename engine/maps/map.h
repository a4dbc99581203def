#pragma once

#include "engine/drawing/model.h"
#include "engine/maps/map_plan.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// Lays out a map below its object when it is created. The object may then be turned with all that stands on it.
class Map : public Component, public PaintsModels {
public:
    const MapPlan* plan = nullptr;

    static void Describe(Fields<Map>& fields) { fields("plan", &Map::plan).Required(); }

    const Palette& Colors() const override;
    void OnCreated() override;
};

void RegisterMaps();

}
