/*
 * Once a second of real time, compares whether storage refuses now with the last answer it noted,
 * and shows a message on the canvas when a refusal begins.
 */
#include "game/shell/run/storage_warning.h"

#include "engine/data/resources.h"
#include "engine/storage/refusal.h"
#include "game/shell/run/application_controller.h"

namespace game::shell {

engine::Task<> WarnOfFullStorage() {
    for (bool wasRefusing = false;;) {
        engine::Delay second(1000, engine::Clock::Real);
        co_await std::move(second);
        const bool isRefusing = engine::IsStorageRefusing();
        engine::Object* const canvas = ApplicationController::run.uiCanvas.Get();
        // wasRefusing keeps its old value here, so a refusal that began meanwhile still counts as
        // new at the next canvas.
        if (!canvas) continue;  // between two scenes; it can wait
        const auto* const message = engine::Resources::Load<engine::Object>("interface/no_storage");
        if (isRefusing && !wasRefusing && message) engine::Instantiate(*message, canvas).SetActive(true);
        wasRefusing = isRefusing;
    }
}

}
