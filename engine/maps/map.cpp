/*
 * Hangs what a plan has prepared below the map's object once that is created: first the ground,
 * with haze around it if the plan has any, then the things standing on it. Without a plan nothing
 * is laid out.
 */
#include "engine/maps/map.h"

#include "engine/drawing/model.h"
#include "engine/drawing/surroundings.h"
#include "engine/objects/object.h"

namespace engine {

namespace {

void ShowGround(const MapPlan& plan, Object& root) {
    Object& ground = Object::Create("Ground", &root);
    // Kept inactive until its components have their mesh and values.
    ground.SetActive(false);
    Model& model = ground.Add<Model>();
    model.isGround = true;
    model.SetMesh(plan.TakeGround());
    if (plan.haze > 0) {
        Surroundings& around = ground.Add<Surroundings>();
        around.edge = plan.Size() / 2.0f;
        around.haze = plan.haze;
    }
    ground.SetActive(true);
}

}

const Palette& Map::Colors() const { return plan ? plan->Colors() : Palette::For(""); }

void Map::OnCreated() {
    if (!plan) return;
    ShowGround(*plan, object);
    Object& things = plan->TakeThings();
    things.SetParent(&object, false);
    things.SetActive(true);
}

}
