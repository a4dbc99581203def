/*
 * Asks once whether crash reports are available, and after the answer sets up the forwarding of
 * logged errors. InitAsync starts the check, OnChecked takes its result, and isDependencyReady in
 * the shared state carries the news back to the waiting task. Analytics gets its permissions only
 * when the check ends without an error.
 */
#include "game/services/game_crashlytics.h"

#include <sstream>

#include "engine/log/log.h"
#include "engine/services/analytics.h"
#include "engine/services/crash_reports.h"

namespace game::services {

using engine::CrashReports;
using engine::Log;
using engine::LogEntry;

namespace {

struct State {
    bool isInitialized = false;
    bool isDependencyReady = false;
};
engine::SharedState<State> state;

// "Error: boom [b][a]", the outermost call first.
std::string ReportOf(const LogEntry& entry) {
    std::string calls;
    std::istringstream stack(entry.stack);
    for (std::string call; std::getline(stack, call);) {
        if (!call.empty()) calls = "[" + call + "]" + calls;
    }
    return "Error: " + entry.text + " " + calls;
}

// Sends each logged error, in the thread that logs it.
struct ErrorForwarder {
    engine::LogListener listener{[reports = CrashReports::Shared()](const LogEntry& entry) {
        if (entry.level == engine::LogLevel::Error) reports->Report(ReportOf(entry));
    }};
};
engine::SharedState<ErrorForwarder> errorForwarder;

void OnChecked(const std::string& error) {
    if (error.empty()) {
        Log::Information("Crash reports are available");
        engine::Guarded("Analytics", [] { engine::Analytics::Current().SetPermissions({true, true, true, true}, true); });
    } else {
        Log::Error("No crash reports: {}", error);
    }
    // Set after a failure too, or InitAsync would wait forever.
    state->isDependencyReady = true;
    *errorForwarder;
}

}

engine::Task<> GameCrashlytics::InitAsync() {
    // A second call returns at once, even while the first still waits.
    if (std::exchange(state->isInitialized, true)) co_return;
    try {
        CrashReports::Current().Check(OnChecked);
    } catch (const std::exception& error) {
        // An exception counts as an answer, so the wait below ends.
        OnChecked(error.what());
    }
    co_await engine::Until([] { return state->isDependencyReady; });
}

// Says that the check has answered, not that it succeeded.
bool GameCrashlytics::IsFirebaseReady() { return state->isDependencyReady; }

}
