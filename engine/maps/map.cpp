#include "engine/maps/map.h"

#include "engine/drawing/model.h"
#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"

namespace engine {

namespace {

void ShowGround(const MapPlan& plan, Object& root) {
    Object& ground = Object::Create("Ground", &root);
    ground.SetActive(false);
    for (Mesh& mesh : MakeGround(plan)) {
        Model& piece = Object::Create("Piece", &ground).Add<Model>();
        piece.isGround = true;
        piece.SetMesh(std::make_shared<Mesh>(std::move(mesh)));
    }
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
