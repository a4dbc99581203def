/*
 * Runs one super booster offer from sliding in to sliding out. Init must come first, as the other
 * methods use the offer and the booster that it stores. Offer then starts Wait; a press opens the
 * panel, whose callback leads to Activate, and that replaces the waiting with BoosterFlow. Both
 * routines end in Leave, which lets the round show another offer. The handle `flow` holds
 * whichever of them is running, and `isWaiting` says whether a press still counts.
 */
#include "game/powers/super_booster_button.h"

#include <cmath>

#include "engine/interface/image.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/boosters_controller.h"
#include "game/powers/activate_booster_button.h"
#include "game/powers/super_offer_panel.h"
#include "game/rounds/local_information.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "utilities/extensions/routine_extension.h"

namespace game::powers {

using rounds::LocalInformation;
using shell::ApplicationController;

namespace {

constexpr float hidden = -400;  // beyond the screen's edge

}

void ActivateSuperBoosterButton::Describe(engine::Fields<ActivateSuperBoosterButton>& fields) {
    fields("offerView", &ActivateSuperBoosterButton::offerView).Required();
    fields("activeView", &ActivateSuperBoosterButton::activeView).Required();
    fields("icons", &ActivateSuperBoosterButton::icons).Required();
    fields("secondsPreview", &ActivateSuperBoosterButton::secondsPreview).Required();
    fields("timer", &ActivateSuperBoosterButton::timer).Required();
    fields("activeTimeText", &ActivateSuperBoosterButton::activeTimeText).Required();
    fields.Operation("OpenPanel", &ActivateSuperBoosterButton::OpenPanel);
}

void ActivateSuperBoosterButton::Init(const boosters::SuperOffer& shown, std::unique_ptr<Booster> made, ActivateBoosterButton* plain) {
    // Only the address is kept, so the offer must outlive this button.
    offer = &shown;
    twin = plain;
    booster = std::move(made);
    for (const engine::Ref<engine::Image>& icon : icons) icon->SetSprite(shown.iconColored);
    // A duration of 0 means an effect without a time limit of its own, so there are no seconds to
    // show.
    secondsPreview->object.SetActive(booster->duration() > 0);
    secondsPreview->SetParameter("$", std::to_string(static_cast<int>(booster->duration())));
    activeView->SetActive(false);
}

void ActivateSuperBoosterButton::Offer() {
    auto& rectangle = *object.Get<engine::Rectangle>();
    rectangle.SetAnchoredPosition({hidden, rectangle.AnchoredPosition().y});
    SlideTo(*object.Get<engine::Rectangle>(), 0, 0.4f).After(0.2f).With(engine::Ease::BackOut);
    // The wait starts along with the slide, so the 0.2 seconds of delay and 0.4 of movement are
    // part of it.
    flow = StartRoutine(Wait());
}

engine::Routine ActivateSuperBoosterButton::Wait() {
    isWaiting = true;
    const float whole = ApplicationController::run.settingsContainer->superBoostersDeleteTimer;
    for (float left = whole; left > 0; left -= engine::Time::FrameTime()) {
        // The bar shows the part that is left: 4 of 10 seconds fill it to 0.4.
        timer->SetFill(left / whole);
        co_await engine::NextFrame();
    }
    isWaiting = false;
    co_await Leave();
}

void ActivateSuperBoosterButton::OpenPanel() {
    if (!isWaiting || !booster->CanActivate()) return;
    auto* const panel = LocalInformation::display.Show<SuperOfferPanel>(offer->panel);
    // The panel may still be open when this button is destroyed; the checked reference then turns
    // the callback into nothing.
    const engine::Ref<ActivateSuperBoosterButton> self = this;
    if (panel) panel->Init(*offer, static_cast<int>(booster->duration()), [self] { if (self) self->Activate(); });
}

void ActivateSuperBoosterButton::Activate() {
    // Cleared first, so that another press can't open a second panel for a booster that is already
    // taken.
    isWaiting = false;
    boosters::BoostersController::RemoveBooster(offer->type);
    if (const auto& tasks = LocalInformation::round.gameTaskController) tasks->OnBoosterUsed(offer->type);
    // Ends Wait, which would otherwise run out and slide the button away while the booster works.
    utilities::extensions::RoutineExtension::RestartRoutine(*this, flow, BoosterFlow());
}

engine::Routine ActivateSuperBoosterButton::BoosterFlow() {
    offerView->SetActive(false);
    activeView->SetActive(booster->duration() > 0);
    if (twin) twin->ToInactiveBySuperBoosterState();
    booster->Activate();
    if (booster->duration() > 0) {
        for (float left = booster->duration(); left > 0; left -= engine::Time::FrameTime()) {
            // Rounded up, so 4.2 seconds show as 5 and the last second shows as 1, not 0.
            activeTimeText->SetText(std::to_string(static_cast<int>(std::ceil(left))));
            co_await engine::NextFrame();
        }
        booster->Deactivate();
        if (twin) twin->TryToReadyState();
    }
    co_await Leave();
}

// The next one may come a while after this one.
engine::Routine ActivateSuperBoosterButton::Leave() {
    // Unscaled, so the slide doesn't depend on the speed of game time.
    co_await SlideTo(*object.Get<engine::Rectangle>(), hidden, 0.2f).Unscaled();
    for (const engine::Ref<engine::Object>& view : {offerView, activeView}) view->SetActive(false);  // held wide, it would peek out
    co_await engine::Seconds(ApplicationController::run.settingsContainer->superBoostersShowDeley);
    LocalInformation::round.isShowingSuperBooster = false;
}

void ActivateSuperBoosterButton::OnDestroyed() {
    // The button may go in the middle of the effect. For a booster with a duration of 0 this is
    // the only call that deactivates it, as BoosterFlow leaves it on. After a timed one has run
    // out it comes a second time.
    if (booster) booster->Deactivate();
}

}
