/*
 * Runs the rating form from opening to closing. Open makes it from its prefab, and its creation
 * resets the score and notes the date. A pressed star lights the row up to itself and tells
 * RateUsForm where sending leads; DoRateUs then records the answer and goes to the store or to a
 * mail. Sending and closing both end in RateUsMove::DestroySelf, and RateUsMove holds the back
 * key's status from its creation to its destruction.
 */
#include "game/shell/rating/rate_us_form.h"

#include "engine/interface/text.h"
#include "engine/scenes/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/transform_tweens.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/application_links.h"
#include "game/services/rate_us_service.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/saved_moment.h"
#include "game/shell/windows/notice.h"

namespace game::shell {

using engine::Preferences;
using Keys = PlayerPrefsController;

void RateUsMove::OnCreated() {
    // Takes the old status and sets the new one in a single step; OnDestroyed puts the old one
    // back, over whatever was set in between.
    _backButtonStatus = std::exchange(ApplicationController::run.backButtonStatus, SystemButtonStatus::RateUs);
    Preferences::SetInt(Keys::IsRateUsShowed, 1);
}

void RateUsMove::OnDestroyed() { ApplicationController::run.backButtonStatus = _backButtonStatus; }

// The parent is the form itself, so the board goes with it. Waiting for the frame's end lets
// DoRateUs finish its remaining steps after this call.
void RateUsMove::DestroySelf() { engine::DestroyAtFrameEnd(object.Parent()); }

void RateUsForm::Describe(engine::Fields<RateUsForm>& fields) {
    fields("rateUsMove", &RateUsForm::rateUsMove).Required();
    fields("question", &RateUsForm::question).Required();
    fields.Operation("DoRateUs", &RateUsForm::DoRateUs);
}

bool RateUsForm::Open() {
    RunInformation& run = ApplicationController::run;
    // One form at a time. The caller learns from false that nothing was made, and RateUsShower
    // then sends no event.
    if (run.rateForm) return false;
    run.rateForm = MakeFrom(run.prefabs->rateUs, run.uiCanvas.Get());
    return true;
}

void RateUsForm::OnCreated() {
    question->SetTerm(ApplicationController::run.settingsContainer->rateUsText);
    // Done at opening, not at sending: a player who closes the form must also gather a new score
    // and wait out the pause before the next request.
    rateUs->SetRateUsScore(0);
    SavedMoment{Keys::RateUsShowDate}.Set(engine::Calendar::now());
}

void RateUsForm::DoRateUs() {
    const services::AnalyticsController::Parameter parameters[] = {
        {"Scene", engine::Scenes::Current().name}, {"Type", "RateUsForm"}, {"Result", isStore ? "Good" : "Bad"}};
    services::AnalyticsController::Send("RateUsClicked", parameters);
    services::AnalyticsTutorial::Send(isStore ? "RateUs_yes_tutorial" : "RateUs_no_tutorial");
    // Set for good and bad answers alike, so a low one also ends the automatic requests.
    Preferences::SetInt(Keys::IsRated, 1);
    rateUsMove->DestroySelf();
    Notice::Say("RateUs/Thanks");
    // Last, as a phone without a mail program may break here.
    isStore ? services::RateUsService::RateUs() : services::ApplicationLinks::WriteToSupport("GULPIX%20Review");
}

void RateUsStarControl::Describe(engine::Fields<RateUsStarControl>& fields) {
    fields("starCount", &RateUsStarControl::starCount).Range(1, 10);
    fields("submit", &RateUsStarControl::submit);
    fields("disactiveSubmit", &RateUsStarControl::disactiveSubmit);
    fields("activeSubmit", &RateUsStarControl::activeSubmit);
    fields.Operation("DoRegisterStar", &RateUsStarControl::DoRegisterStar);
}

void RateUsStarControl::OnStarted() { StartRoutine(Invite()); }

// One after another, every few seconds, until the player has chosen.
engine::Routine RateUsStarControl::Invite() {
    // Staggers the row: star 1 begins after 0.25 seconds, star 5 after 0.45, each 0.05 behind its
    // neighbour.
    co_await engine::Seconds(starCount / 20.0 + 0.2);
    // DoRegisterStar switches activeSubmit on, which ends the loops of the stars that refer to the
    // same object.
    while (!activeSubmit->IsActiveSelf()) {
        PunchScale(transform, {0.1f, 0.1f, 0}, 0.25f).Unscaled();
        co_await engine::Seconds(5);
    }
}

void RateUsStarControl::DoRegisterStar() {
    constexpr int leastForStore = 4;
    disactiveSubmit->SetActive(false);
    activeSubmit->SetActive(true);
    // Stars 1 to 3 lead to the support mail, 4 and up to the store. Another star may be pressed
    // before sending, and the last one counts.
    submit->isStore = starCount >= leastForStore;
    for (engine::Object* const star : object.Parent()->Children()) {
        engine::Object& lit = star->Child(0);
        // Index counts from 0 and starCount from 1: star 3 lights the indexes 0, 1 and 2 and puts
        // out the rest. Anything else among the siblings would shift this.
        lit.SetActive(star->Index() < starCount);
        if (!lit.IsActiveSelf()) continue;
        // Ends the growth left from an earlier press, so that two tweens don't pull at one scale.
        engine::Tweens::Complete(lit);
        ScaleTo(lit.transform, 1, 0.3f).FromNow(0.5f).With(engine::Ease::BackOut).After(0.04f * static_cast<float>(star->Index())).Unscaled();
    }
}

void RateUsClose::Describe(engine::Fields<RateUsClose>& fields) {
    fields("rateUsMove", &RateUsClose::rateUsMove).Required();
    fields.Operation("DoCloseRateUs", &RateUsClose::DoCloseRateUs);
}

// Leaves IsRated as it is, so the player can be asked again later.
void RateUsClose::DoCloseRateUs() {
    services::AnalyticsTutorial::Send("RateUs_close_tutorial");
    rateUsMove->DestroySelf();
}

}
