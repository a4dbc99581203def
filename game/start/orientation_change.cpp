/*
 * Lets the player choose between holding the device upright and sideways. The controller opens the
 * window on the title until the choice is marked as done. The window starts from the saved
 * orientation, and a selection changes only the two buttons and isVerticalChosen. Nothing is saved
 * or turned before Accept.
 */
#include "game/start/orientation_change.h"

#include "engine/interface/canvas_group.h"
#include "engine/objects/object.h"
#include "engine/tweens/transform_tweens.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/screen/screen_orientation.h"
#include "utilities/windows/windows_service.h"

namespace game::start {

using shell::SettingsPrefs;
using utilities::windows::WindowsService;

void OrientationChangeButton::Describe(engine::Fields<OrientationChangeButton>& fields) {
    fields("sign", &OrientationChangeButton::sign).Required();
}

void OrientationChangeButton::Show(bool isChosen) {
    using engine::CanvasGroup;
    constexpr float seconds = 0.2f;
    // Within 0.2 seconds the chosen button gets a full sign and a size of 1.1, while the other
    // loses its sign and goes back to 1. Both run unscaled, so a paused game doesn't hold them.
    TweenTo(*sign, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, isChosen ? 1 : 0, seconds).With(engine::Ease::QuartInOut).Unscaled();
    ScaleTo(transform, engine::Vec3(isChosen ? 1.1f : 1.0f), seconds).With(engine::Ease::QuartInOut).Unscaled();
}

void OrientationChangeWindow::Describe(engine::Fields<OrientationChangeWindow>& fields) {
    fields("stateVertical", &OrientationChangeWindow::stateVertical).Required();
    fields("stateHorizontal", &OrientationChangeWindow::stateHorizontal).Required();
    fields.Operation("SelectVertical", &OrientationChangeWindow::SelectVertical);
    fields.Operation("SelectHorizontal", &OrientationChangeWindow::SelectHorizontal);
    fields.Operation("Accept", &OrientationChangeWindow::Accept);
}

void OrientationChangeWindow::ApplyResolving() { Select(SettingsPrefs::LoadIsPortraitOrientation()); }

void OrientationChangeWindow::Select(bool isVertical) {
    stateVertical->Show(isVertical);
    stateHorizontal->Show(!isVertical);
    isVerticalChosen = isVertical;
}

void OrientationChangeWindow::Accept() {
    // The screen is turned only if the choice differs from what is saved.
    if (isVerticalChosen != SettingsPrefs::LoadIsPortraitOrientation()) {
        SettingsPrefs::SaveIsPortraitOrientation(isVerticalChosen);
        shell::ScreenOrientation::SetOrientation();
    }
    // Marked even if nothing changed. Without it the controller would open the window again on the
    // next title.
    SettingsPrefs::SaveIsOrientationDone();
    WindowsService::Hide<OrientationChangeWindow>();
}

void FirstOrientationSelectController::BeginPlay() {
    if (!SettingsPrefs::LoadIsOrientationDone()) WindowsService::Show<OrientationChangeWindow>();
}

}
