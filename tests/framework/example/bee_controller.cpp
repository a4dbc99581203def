/*
 * The bee takes its speed from the garden's flower count, 1.3 for three flowers, and each tick
 * adds speed times frame time to the distance flown.
 */
#include "tests/framework/example/bee_controller.h"

#include "engine/time/time.h"
#include "tests/framework/example/garden_model.h"

using namespace framework;

void BeeController::Init() {
    const auto garden = ProjectContext::data.Get<GardenModel>();
    garden->flowers.AddListener<&BeeController::LookAround>(this, UnloadPoolOf(*this));
}

void BeeController::Tick() { flown += speed * engine::Time::FrameTime(); }

void BeeController::LookAround(int flowers) { speed = 1 + 0.1f * flowers; }
