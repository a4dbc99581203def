/*
 * Reads how the screen stands and asks the engine to turn it. The saved preference decides in
 * SetOrientationForce, which then raises the change event; SetOrientation reports the choice to
 * analytics first and goes the same way. The preference must therefore be saved before either is
 * called. Asking for portrait or landscape directly raises no event.
 */
#include "game/shell/screen/screen_orientation.h"

#include "engine/application/shared_state.h"
#include "engine/input/screen.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/settings_prefs.h"

namespace game::shell {

namespace {

engine::SharedState<engine::Event<>> orientationChange;

}

bool ScreenOrientation::IsPortrait() { return engine::Screen::IsUpright(); }
void ScreenOrientation::SetOrientationPortrait() { engine::Screen::AskFor(engine::Orientation::Upright); }
void ScreenOrientation::SetOrientationLandscape() { engine::Screen::AskFor(engine::Orientation::WideLeft); }

void ScreenOrientation::SetOrientationForce() {
    SettingsPrefs::LoadIsPortraitOrientation() ? SetOrientationPortrait() : SetOrientationLandscape();
    // Raised right after the request, so a listener should not count on IsPortrait having changed
    // already.
    onOrientationChange()();
}

void ScreenOrientation::SetOrientation() {
    const char* const chosen = SettingsPrefs::LoadIsPortraitOrientation() ? "Portrait" : "Landscape";
    services::AnalyticsController::Send("SettingsOrientation", "SettingsOrientationType", chosen);
    services::AnalyticsTutorial::Send("Select_screen_orientation_tutorial", "Use", chosen);
    SetOrientationForce();
}

engine::Event<>& ScreenOrientation::onOrientationChange() { return *orientationChange; }

}
