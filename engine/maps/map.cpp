#include "engine/maps/map.h"

#include <chrono>

#include "engine/application/shared_state.h"
#include "engine/drawing/model.h"
#include "engine/drawing/surroundings.h"
#include "engine/flow/wait.h"
#include "engine/jobs/jobs.h"
#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"

namespace engine {

namespace {

// The ground of the place that comes next.
struct ReadyGround {
    const MapPlan* plan = nullptr;
    std::shared_ptr<JobOf<std::function<std::shared_ptr<const Mesh>()>, std::shared_ptr<const Mesh>>> job;
};
SharedState<ReadyGround> ready;

std::shared_ptr<const Mesh> GroundOf(const MapPlan& plan) {
    const ReadyGround mine = std::exchange(*ready, {});
    if (mine.plan == &plan && mine.job->IsDone()) return mine.job->Result();
    return std::make_shared<Mesh>(MakeGround(plan));
}

void ShowGround(const MapPlan& plan, Object& root) {
    Object& ground = Object::Create("Ground", &root);
    ground.SetActive(false);
    Model& model = ground.Add<Model>();
    model.isGround = true;
    model.SetMesh(GroundOf(plan));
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
    const MapPlan& plan = *map->plan;
    const Palette& colors = plan.Colors();
    const std::function<std::shared_ptr<const Mesh>()> make = [&plan, &colors] { return std::make_shared<const Mesh>(MakeGround(plan, colors)); };
    *ready = {&plan, std::make_shared<decltype(ReadyGround::job)::element_type>(make)};
    Jobs::Add(ready->job);
    constexpr std::chrono::milliseconds atOnce(2);
    auto begun = std::chrono::steady_clock::now();
    for (const Object* const thing : plan.Templates()) {
        for (const Model* const model : thing->GetAllBelow<Model>(true)) {
            if (model->model.empty()) continue;
            Models::Find(model->model, colors);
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
