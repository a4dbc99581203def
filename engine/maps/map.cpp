#include "engine/maps/map.h"

#include "engine/drawing/model.h"
#include "engine/flow/wait.h"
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

Routine GetPlaceReady(std::string place) {
    co_await RealSeconds(0.2);  // until the cover is closed: reading the plan may take longer than a frame
    const Object* const top = Resources::Load<Object>(place);
    const Map* const map = top ? top->Get<Map>() : nullptr;
    if (!map || !map->plan) co_return;
    for (const Object* const thing : map->plan->Templates()) {
        for (const Model* const model : thing->GetAllBelow<Model>(true)) {
            if (!model->model.empty()) Models::Find(model->model, map->Colors());
        }
        co_await NextFrame();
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
