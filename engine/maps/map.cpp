#include "engine/maps/map.h"

#include <chrono>

#include "engine/drawing/model.h"
#include "engine/drawing/surroundings.h"
#include "engine/flow/wait.h"
#include "engine/maps/map_builder.h"

namespace engine {

namespace {

void ShowGround(const MapPlan& plan, Object& root) {
    Object& ground = Object::Create("Ground", &root);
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

Routine GetPlaceReady(std::string place) {
    co_await RealSeconds(0.2);  // until the cover is closed: reading the plan may take longer than a frame
    const Object* const top = Resources::Load<Object>(place);
    const Map* const map = top ? top->Get<Map>() : nullptr;
    if (!map || !map->plan) co_return;
    map->plan->GetGroundReady();
    // Without workers each of these calls makes a shape.
    constexpr std::chrono::milliseconds atOnce(2);
    auto begun = std::chrono::steady_clock::now();
    for (const Object* const thing : map->plan->Templates()) {
        for (const Model* const model : thing->GetAllBelow<Model>(true)) {
            if (!model->model.empty()) Models::GetReady(model->model, map->Colors());
            if (std::chrono::steady_clock::now() - begun < atOnce) continue;
            co_await NextFrame();
            begun = std::chrono::steady_clock::now();
        }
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
