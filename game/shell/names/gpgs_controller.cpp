/*
 * Signs the player in to the games platform and passes on his scores, achievements and requests
 * for screens. Login leads to OnLoginSuccess or OnLoginFailed, and the success sets the one shared
 * flag that the reports and the screens check. Reports made before that are lost, not queued.
 */
#include "game/shell/names/gpgs_controller.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "engine/log/log.h"
#include "engine/services/games_platform.h"
#include "engine/storage/preferences.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"

namespace game::shell {

using engine::GamesPlatform;
using engine::SignInStatus;

namespace {

struct State {
    // Set only by OnLoginSuccess and not reset here. A platform that is signed in already doesn't
    // count until Login has run.
    bool isLoginSuccess = false;
};
engine::SharedState<State> state;

// isAutoLogin is false only when the interactive sign-in was needed. The flag is set before the
// broadcast, so a listener of Logined can already send reports.
void OnLoginSuccess(bool isAutoLogin) {
    state->isLoginSuccess = true;
    engine::Preferences::SetInt(PlayerPrefsController::IsLogined, 1);
    services::AnalyticsController::Send("GPGS_IsLogined", "Status", isAutoLogin ? "Logined" : "ManuallyLogined");
    engine::EventBus::Broadcast(GameEvents::Logined);
    engine::Log::Information("GPGS Logined");
}

void OnLoginFailed() {
    engine::Log::Warning("Login error!!!");
    services::AnalyticsController::Send("GPGS_IsLogined", "Status", "NoLogined");
}

// A press that has to sign in opens no screen afterwards; that takes another press.
void Show(GamesPlatform::Screen screen) {
    if (state->isLoginSuccess) GamesPlatform::Current().Show(screen);
    else GPGSController::Login();
}

}

void GPGSController::Login() {
    if (GamesPlatform::Current().IsSignedIn()) return OnLoginSuccess(true);
    // The interactive attempt waits for the silent one to fail, so the player isn't asked without
    // need.
    GamesPlatform::Current().Authenticate(GamesPlatform::SignIn::Silent, [](SignInStatus silent) {
        if (silent == SignInStatus::Success) return OnLoginSuccess(true);
        GamesPlatform::Current().Authenticate(GamesPlatform::SignIn::Interactive, [](SignInStatus asked) {
            asked == SignInStatus::Success ? OnLoginSuccess(false) : OnLoginFailed();
        });
    });
}

bool GPGSController::HasLists() { return GamesPlatform::Current().HasScreens(); }

void GPGSController::SendResultToLeaderboard(int result, std::string_view id) {
    if (state->isLoginSuccess) GamesPlatform::Current().ReportScore(id, result);
}
void GPGSController::SubmitAchievement(std::string_view id, double percent) {
    // Only the top is limited: 130 becomes 100.
    if (state->isLoginSuccess) GamesPlatform::Current().ReportProgress(id, std::min(percent, 100.0));
}
void GPGSController::IncrementAchievement(std::string_view id, int count) {
    if (state->isLoginSuccess) GamesPlatform::Current().Increment(id, count);
}

// The analytics event is sent even if the press only started a login.
void GPGSController::ShowLeaderboard() {
    Show(GamesPlatform::Screen::Leaderboards);
    services::AnalyticsTutorial::Send("GPGS_tops_open_tutorial");
}
void GPGSController::ShowAchievements() {
    Show(GamesPlatform::Screen::Achievements);
    services::AnalyticsTutorial::Send("GPGS_achievements_open_tutorial");
}

}
