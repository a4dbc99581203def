#include "game/services/game_crashlytics.h"

#include "engine/log/log.h"
#include "engine/services/crash_reports.h"

namespace game::services {

namespace {

struct State {
    bool isInitialized = false;
    bool isDependencyReady = false;
};
engine::SharedState<State> state;

void OnChecked(const std::string& error) {
    if (error.empty()) engine::Log::Information("Crash reports are available");
    else engine::Log::Error("No crash reports: {}", error);
    state->isDependencyReady = true;
}

}

engine::Task<> GameCrashlytics::InitAsync() {
    if (std::exchange(state->isInitialized, true)) co_return;
    try {
        engine::CrashReports::Current().Check(OnChecked);
    } catch (const std::exception& error) {
        OnChecked(error.what());
    }
    co_await engine::Until([] { return state->isDependencyReady; });
}

bool GameCrashlytics::IsFirebaseReady() { return state->isDependencyReady; }

}
