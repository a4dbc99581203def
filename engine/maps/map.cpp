#include "engine/maps/map.h"

#include "engine/drawing/model.h"
#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"

namespace engine {

namespace {

void ShowGround(const MapPlan& plan, Object& root) {
    Object& ground = Object::Create("Ground", &root);
    ground.SetActive(false);
    Model& model = ground.Add<Model>();
    model.isGround = true;
    model.SetMesh(std::make_shared<Mesh>(MakeGround(plan)));
    ground.SetActive(true);
}

}

const Palette& Map::Colors() const { return plan ? plan->Colors() : Palette::For(""); }

void Map::OnCreated() {
    if (!plan) return;
    ShowGround(*plan, object);
    MapBuilder builder(*plan, object);
    plan->PutThings(builder);
}

}
