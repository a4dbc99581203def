/*
 * Runs the settings menu and the buttons that belong to it. OpenSettingButton gets the controller
 * through its link and opens it; the switches on the page store their values by themselves, and
 * CloseMenu acts on the orientation by comparing the stored value with the one noted in OpenMenu.
 * OpenLanguages and SetLanguage turn between the main page and the languages by setting the two
 * objects to opposite states.
 */
#include "game/screens/settings/settings_controller.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "engine/services/links.h"
#include "engine/storage/preferences.h"
#include "game/rounds/start_game.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/application_links.h"
#include "game/shell/names/game_events.h"
#include "game/shell/rating/rate_us_form.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/screen/screen_orientation.h"
#include "game/shell/windows/notice.h"

namespace game::screens {

using shell::ApplicationController;
using shell::SettingsPrefs;
using shell::SystemButtonStatus;

void SettingsController::Describe(engine::Fields<SettingsController>& fields) {
    fields("settings", &SettingsController::settings).Required();
    fields("main", &SettingsController::main).Required();
    fields("languages", &SettingsController::languages).Required();
    fields("writeToSupportButton", &SettingsController::_writeToSupportButton).Required();
    fields.Operation("CloseMenu", &SettingsController::CloseMenu);
}

void SettingsController::Initialize(bool isStartScene) {
    _isStartScene = isStartScene;
    _writeToSupportButton->clicked.AddFunction(this, [] {
        // %20 is a space in URL encoding.
        services::ApplicationLinks::WriteToSupport("GULPIX%20SUPPORT");
        shell::Notice::Say("Settings/WriteTo", services::ApplicationLinks::LoadFromResources().supportMail);  // not everybody has set up mail
    });
}

void SettingsController::OpenMenu() {
    settings->SetActive(true);
    // The orientation switch saves on every press, so the value from before has to be noted here,
    // or CloseMenu couldn't tell that it changed.
    _isPortraitOrientation = SettingsPrefs::LoadIsPortraitOrientation();
    ApplicationController::run.backButtonStatus = SystemButtonStatus::Settings;
}

void SettingsController::CloseMenu() {
    settings->SetActive(false);
    // Goes back to the main page even when closed from the languages, so the next opening starts
    // there.
    main->SetActive(true);
    languages->SetActive(false);
    ApplicationController::run.backButtonStatus = SystemButtonStatus::Start;
    engine::EventBus::Broadcast(shell::GameEvents::CloseSettings);
    // What stands above happens on every close, the rest only after a real change. Upright to wide
    // and back to upright equals the noted value, so nothing is reloaded.
    if (SettingsPrefs::LoadIsPortraitOrientation() == _isPortraitOrientation) return;

    // The orientation is set and the flag saved before the reload is asked for, so both are in
    // place for it.
    shell::ScreenOrientation::SetOrientation();
    SettingsPrefs::SaveIsOrientationDone();
    if (_isStartScene) rounds::StartGame::ReloadStart();
    else rounds::StartGame::ReloadMapAndLocationAfterChangeOrientation();
}

void OpenSettingButton::Describe(engine::Fields<OpenSettingButton>& fields) {
    fields("settingsLink", &OpenSettingButton::_settingsLink).Required();
    fields("isStartScene", &OpenSettingButton::_isStartScene);
}

void OpenSettingButton::OnClick() {
    _settingsLink.GetInstance([this](SettingsController& made) { made.Initialize(_isStartScene); }).OpenMenu();
}

void SettingsRateUs::Describe(engine::Fields<SettingsRateUs>& fields) {
    fields("showForm", &SettingsRateUs::showForm);
    fields.Operation("DoRateUs", &SettingsRateUs::DoRateUs);
}

void SettingsRateUs::DoRateUs() {
    // With the form, the event is sent only if Open returns true, and IsRated isn't touched here.
    if (showForm) {
        if (shell::RateUsForm::Open()) services::AnalyticsTutorial::Send("RateUs_open_settings_tutorial");
        return;
    }
    // Set by the press itself, as nothing comes back here from the store page.
    engine::Preferences::SetInt(shell::PlayerPrefsController::IsRated, 1);
    const services::AnalyticsController::Parameter parameters[] = {
        {"Scene", engine::Scenes::Current().name}, {"Type", "SimpleButton"}, {"Result", "SettingsButton"}};
    services::AnalyticsController::Send("RateUsClicked", parameters);
    engine::Links::Current().OpenStorePage();
}

void OpenLanguages::Describe(engine::Fields<OpenLanguages>& fields) {
    fields("open", &OpenLanguages::open);
    fields("main", &OpenLanguages::main).Required();
    fields("languages", &OpenLanguages::languages).Required();
    fields.Operation("DoOpenLanguages", &OpenLanguages::DoOpenLanguages);
}

void OpenLanguages::DoOpenLanguages() {
    // One flag serves both directions: true shows the languages and hides the main page, false
    // does the reverse.
    languages->SetActive(open);
    main->SetActive(!open);
}

void SetLanguage::Describe(engine::Fields<SetLanguage>& fields) {
    fields("main", &SetLanguage::main).Required();
    fields("languages", &SetLanguage::languages).Required();
    fields.Operation("DoSetLanguage", &SetLanguage::DoSetLanguage);
}

// Each language button listens, so the one that loses the choice can take its mark off as well.
void SetLanguage::OnCreated() { engine::Localisation::changed.Add(this, &SetLanguage::ShowChosen); }

void SetLanguage::ShowChosen() { object.Find("ON")->SetActive(engine::Localisation::Language() == object.name); }

void SetLanguage::DoSetLanguage() {
    // A press on the language already in use does nothing, and the page stays open.
    if (engine::Localisation::Language() != object.name) StartRoutine(Choose());
}

// The mark is seen on the new language before the page turns.
engine::Routine SetLanguage::Choose() {
    // The object's name is passed on as the language, so renaming the object changes what the
    // button chooses.
    engine::Localisation::SetLanguage(object.name);
    co_await engine::EndOfFrame();
    main->SetActive(true);
    languages->SetActive(false);
}

}
