#pragma once

#include "engine/drawing/model.h"
#include "engine/flow/routine.h"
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

// Reads the place of a scene, a little in each frame, and has workers make the shapes of all that will stand on it: for a
// moment in which the player waits anyway.
Routine GetPlaceReady(int scene);

void RegisterMaps();

}
