/*
 * Passes requests to close or open the cover on to the connected loader, and keeps the last one
 * while there is none; ConnectLoader then carries it out. All of it lies in one shared state, so
 * the line, the hold and the time limit outlast a single scene's loader. Closing starts the limit
 * and HideCommand stops it. If it runs out, onGivenUp is raised and the cover opens.
 */
#include "game/shell/scenes/load_screen_link.h"

#include "engine/application/shared_state.h"
#include "engine/log/log.h"
#include "engine/time/time.h"
#include "game/shell/scenes/meal.h"
#include "game/shell/scenes/scenes_loader.h"

namespace game::shell {

using engine::RoutineHandle;

namespace {

enum class ShowedCommand { None, Show, ShowWithoutAdvice, Hide };

struct State {
    engine::Ref<ScenesLoader> activeLoader;
    ShowedCommand command = ShowedCommand::None;
    bool isHeld = false;
    RoutineHandle waitLoaderLimit;
    engine::Event<> onGivenUp;
    std::string line;
};
engine::SharedState<State> state;

engine::Routine WaitLoaderLimitProcess() {
    constexpr double maxShowTime = 60;  // seconds
    co_await engine::RealSeconds(maxShowTime);
    engine::Log::Error("The loading screen was closed for {} s and opens now; what it hid is given up", maxShowTime);
    // Listeners hear it before the cover is asked to open, so they can give up while it still
    // hides their work.
    state->onGivenUp();
    LoadScreenLink::HideCommand();
}

engine::Routine WaitUntil(bool isShowed, std::function<void()> callback) {
    // Without a loader neither state counts as reached, and the wait goes on. The lambda may refer
    // to isShowed, as a coroutine keeps its parameters until it ends.
    co_await engine::Until([&] { return state->activeLoader && state->activeLoader->isShowed() == isShowed; });
    if (callback) callback();
}

}

void LoadScreenLink::ConnectLoader(ScenesLoader& loader) {
    state->activeLoader = &loader;
    ApplyCommand();
}

void LoadScreenLink::DisconnectLoader(const ScenesLoader& loader) {
    // The next scene's loader may have connected before this one goes. Then this one must not cut
    // it off.
    if (state->activeLoader != nullptr && state->activeLoader != &loader) return;
    state->activeLoader = nullptr;
    state->command = ShowedCommand::None;
}

RoutineHandle LoadScreenLink::ShowCommand(bool isNeedAdvice) {
    Meal::Begin(Opacity() == 0);
    if (!state->activeLoader) {
        state->command = isNeedAdvice ? ShowedCommand::Show : ShowedCommand::ShowWithoutAdvice;
        return {};
    }
    // A limit that already runs isn't started anew: asked at 0 s and again at 40 s, it still ends
    // at 60 s.
    if (state->waitLoaderLimit.IsDone()) state->waitLoaderLimit = engine::StartPersistentRoutine(WaitLoaderLimitProcess());
    return state->activeLoader->Show(isNeedAdvice);
}

float LoadScreenLink::Opacity() { return state->activeLoader ? state->activeLoader->Opacity() : 0; }

void LoadScreenLink::HoldClosed() { state->isHeld = true; }
bool LoadScreenLink::IsHeldClosed() { return state->isHeld; }

RoutineHandle LoadScreenLink::HideCommand() {
    state->isHeld = false;
    if (!state->activeLoader) {
        state->command = ShowedCommand::Hide;
        return {};
    }
    state->waitLoaderLimit.Stop();
    return state->activeLoader->Hide();
}

RoutineHandle LoadScreenLink::ApplyCommand() {
    // Emptied before it is carried out, as ShowCommand and HideCommand write to it themselves when
    // there is no loader.
    switch (std::exchange(state->command, ShowedCommand::None)) {
        case ShowedCommand::None: return {};
        case ShowedCommand::Hide: return HideCommand();
        case ShowedCommand::Show: return ShowCommand(true);
        case ShowedCommand::ShowWithoutAdvice: return ShowCommand(false);
    }
    return {};
}

engine::Routine LoadScreenLink::WaitShowing(std::function<void()> callback) { return WaitUntil(true, std::move(callback)); }
engine::Routine LoadScreenLink::WaitHiding(std::function<void()> callback) { return WaitUntil(false, std::move(callback)); }

engine::Event<>& LoadScreenLink::onGivenUp() { return state->onGivenUp; }

const std::string& LoadScreenLink::line() { return state->line; }
void LoadScreenLink::SetLine(std::string term) { state->line = std::move(term); }

}
