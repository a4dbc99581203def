#include "engine/maps/map.h"

#include <chrono>

#include "engine/drawing/model.h"
#include "engine/flow/wait.h"
#include "engine/jobs/jobs.h"
#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"

namespace engine {

struct ReadyGround final : Job {
    explicit ReadyGround(const MapPlan& plan) : plan(plan), colors(plan.Colors()) {}
    void Work() override { mesh = std::make_shared<const Mesh>(MakeGround(plan, colors)); }

    const MapPlan& plan;
    const Palette& colors;  // found by the main thread
    std::shared_ptr<const Mesh> mesh;
};

namespace {

std::shared_ptr<const Mesh> GroundOf(const MapPlan& plan) {
    const std::shared_ptr<const ReadyGround> ready = std::exchange(plan.ready, nullptr);
    if (ready && ready->IsDone() && ready->mesh) return ready->mesh;
    return std::make_shared<Mesh>(MakeGround(plan));
}

void ShowGround(const MapPlan& plan, Object& root) {
    Object& ground = Object::Create("Ground", &root);
    ground.SetActive(false);
    Model& model = ground.Add<Model>();
    model.isGround = true;
    model.SetMesh(GroundOf(plan));
    ground.SetActive(true);
}

}

Routine GetPlaceReady(std::string place) {
    co_await RealSeconds(0.2);  // until the cover is closed: reading the plan may take longer than a frame
    const Object* const top = Resources::Load<Object>(place);
    const Map* const map = top ? top->Get<Map>() : nullptr;
    if (!map || !map->plan) co_return;
    const MapPlan& plan = *map->plan;
    plan.ready = std::make_shared<ReadyGround>(plan);
    Jobs::Add(plan.ready);
    constexpr std::chrono::milliseconds atOnce(2);
    auto begun = std::chrono::steady_clock::now();
    for (const Object* const thing : plan.Templates()) {
        for (const Model* const model : thing->GetAllBelow<Model>(true)) {
            if (model->model.empty()) continue;
            Models::Find(model->model, plan.Colors());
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
