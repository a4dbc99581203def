/*
 * Grants one turn at a time, as a shared string that names the job.
 */
#include "game/rounds/scene_turn.h"

#include "engine/log/log.h"

namespace game::rounds {

namespace {

// Weak, so the turn is free once its last holder lets go.
std::weak_ptr<const std::string> current;

}

SceneTurn TakeSceneTurn(std::string what) {
    if (const SceneTurn running = current.lock()) {
        engine::Log::Warning("Not now: {}. First comes: {}", what, *running);
        return nullptr;
    }
    auto turn = std::make_shared<const std::string>(std::move(what));
    current = turn;
    return turn;
}

}
