/*
 * Asks for consent and tidies the age typed into a field. Init takes the callback and the first
 * state of the buttons, Show opens the window, and Ok stores the answer, closes it and calls back.
 * MeetAgeController stands on an input field and corrects its text when editing begins and ends.
 */
#include "game/older/meet_window.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/interface/button.h"
#include "engine/interface/input_field.h"
#include "engine/objects/object.h"
#include "engine/services/links.h"
#include "engine/storage/preferences.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::older {

using engine::Preferences;
using services::AnalyticsController;
using services::AnalyticsTutorial;

namespace {

// None if it isn't a number from its first sign to its last.
std::optional<long long> NumberIn(const std::string& text) {
    long long number = 0;
    const char* const end = text.data() + text.size();
    // from_chars takes a minus but no plus and no leading space, and reports a number too large
    // for the type as an error. For "12a" it succeeds but stops at the a, which the test of read
    // catches. Empty text is an error, too.
    const auto [read, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || read != end) return std::nullopt;
    return number;
}

}

void MeetWindow::Describe(engine::Fields<MeetWindow>& fields) {
    fields("privacyButton", &MeetWindow::_privacyButton).Required();
    fields("acceptButton", &MeetWindow::_acceptButton).Required();
    fields("withdrawButton", &MeetWindow::_withdrawButton).Required();
    fields("okButton", &MeetWindow::_okButton).Required();
}

void MeetWindow::OnCreated() {
    _privacyButton->clicked.Add(this, &MeetWindow::OpenPrivacy);
    // Accepting and withdrawing only change the buttons; nothing is stored before Ok.
    _acceptButton->clicked.AddFunction(this, [this] { ChangeAccepted(true); });
    _withdrawButton->clicked.AddFunction(this, [this] { ChangeAccepted(false); });
    _okButton->clicked.Add(this, &MeetWindow::Ok);
}

void MeetWindow::Init(std::function<void()> onComplete, bool isAccepted) {
    // A later Init replaces the callback. Call it before Show, or the buttons stand as the layout
    // left them.
    _onComplete = std::move(onComplete);
    ChangeAccepted(isAccepted);
}

void MeetWindow::Show(bool isSetting) {
    object.SetActive(true);
    AnalyticsTutorial::Send(isSetting ? "Consent_open_settings_tutorial" : "Consent_open_tutorial");
}

void MeetWindow::Hide() { object.SetActive(false); }

// The address is looked up at the press, so it is the value known at that moment.
void MeetWindow::OpenPrivacy() { engine::Links::Current().Open(services::RSController::RSGetFirebaseString("pravicyLink")); }

void MeetWindow::ChangeAccepted(bool isAccepted) {
    // One of the two buttons shows at a time, and Ok can be pressed only while the consent stands.
    // That is why Ok stores true without asking again.
    _acceptButton->object.SetActive(!isAccepted);
    _withdrawButton->object.SetActive(isAccepted);
    _okButton->SetInteractable(isAccepted);
}

void MeetWindow::Ok() {
    Preferences::SetBool(shell::PlayerPrefsController::MeetAccepted, true);
    Preferences::SetInt(shell::PlayerPrefsController::UserAge, _TARGET_AGE);
    shell::UserStatsPrefs::SaveIsFirstLoad();
    services::VarloADS::SetADSRating(_TARGET_AGE);
    AnalyticsController::Send("MeetInfo", "Status", std::int64_t(_TARGET_AGE));
    AnalyticsController::Send("MeetInfo", "Status", "Accapted");
    AnalyticsTutorial::Send("Consent_apply_tutorial");
    // Everything is stored and the window closed before the callback runs, so it finds the
    // finished state and may open something else.
    Hide();
    // An empty std::function would throw when called.
    if (_onComplete) _onComplete();
}

void MeetAgeController::OnCreated() {
    auto& field = *object.Get<engine::InputField>();
    field.ended.Add(this, &MeetAgeController::CheckAge);
    field.selected.Add(this, &MeetAgeController::OnSelect);
}

void MeetAgeController::CheckAge(const std::string& text) {
    const std::optional<long long> age = NumberIn(text);
    // -5 becomes 1, 150 becomes 99, and 0 stays 0.
    const auto mended = [](long long years) { return years < 0 ? 1 : std::min(years, 99LL); };
    // The number is written anew, so "007" turns into "7". What isn't a number empties the field.
    object.Get<engine::InputField>()->SetValue(age ? std::to_string(mended(*age)) : "");
}

void MeetAgeController::OnSelect() {
    auto& field = *object.Get<engine::InputField>();
    // A 0 is cleared as the field is selected, so that typing 12 doesn't give 012. Text that isn't
    // a number counts as 0 and goes as well.
    if (NumberIn(field.Value()).value_or(0) == 0) field.SetValue("");
}

}
