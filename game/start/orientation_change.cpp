#include "game/start/orientation_change.h"

#include "engine/objects/object.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/screen/screen_orientation.h"
#include "utilities/windows/windows_service.h"

namespace game::start {

using shell::SettingsPrefs;
using utilities::windows::WindowsService;

void OrientationChangeButton::Describe(engine::Fields<OrientationChangeButton>& fields) {
    fields("stateActive", &OrientationChangeButton::stateActive);
    fields("stateInactive", &OrientationChangeButton::stateInactive);
}

void OrientationChangeButton::Show(bool isActive) {
    if (stateActive) stateActive->SetActive(isActive);
    if (stateInactive) stateInactive->SetActive(!isActive);
}

void OrientationChangeWindow::Describe(engine::Fields<OrientationChangeWindow>& fields) {
    fields("buttonAccept", &OrientationChangeWindow::buttonAccept).Required();
    fields("stateVertical", &OrientationChangeWindow::stateVertical).Required();
    fields("stateHorizontal", &OrientationChangeWindow::stateHorizontal).Required();
    fields.Operation("SelectVertical", &OrientationChangeWindow::SelectVertical);
    fields.Operation("SelectHorizontal", &OrientationChangeWindow::SelectHorizontal);
    fields.Operation("Accept", &OrientationChangeWindow::Accept);
}

void OrientationChangeWindow::ApplyResolving() {
    Select(SettingsPrefs::LoadIsPortraitOrientation() ? CurrentOrientation::Vertical : CurrentOrientation::Horizontal);
}

void OrientationChangeWindow::Select(CurrentOrientation chosen) {
    const bool isVertical = chosen == CurrentOrientation::Vertical;
    isVertical ? stateVertical->ToActive() : stateVertical->ToInactive();
    isVertical ? stateHorizontal->ToInactive() : stateHorizontal->ToActive();
    if (_current == CurrentOrientation::None) buttonAccept->ToActive();
    _current = chosen;
}

void OrientationChangeWindow::Accept() {
    if (_current == CurrentOrientation::None) return;
    const bool isPortrait = _current == CurrentOrientation::Vertical;
    if (isPortrait != SettingsPrefs::LoadIsPortraitOrientation()) {
        SettingsPrefs::SaveIsPortraitOrientation(isPortrait);
        shell::ScreenOrientation::SetOrientation();
    }
    SettingsPrefs::SaveIsOrientationDone();
    WindowsService::Hide<OrientationChangeWindow>();
}

void FirstOrientationSelectController::BeginPlay() {
    if (!SettingsPrefs::LoadIsOrientationDone()) WindowsService::Show<OrientationChangeWindow>();
}

}
