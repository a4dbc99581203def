/*
 * Puts bubbles, badges and a fade on objects as the tutorial asks for them, and reports presses
 * back to it. Listeners register for new stages and completion when they start, then look once
 * themselves; a look passes the shared TutorialData to OnStage, where its sets decide what is
 * shown or queued. Buttons write to the same data: they add to pressedButton, or erase a request
 * that has been met. The preview runs a controller of its own through the same hub, so the
 * listeners need no change for its page.
 */
#include "game/screens/tutorial/tutorial_hints.h"

#include "engine/input/screen.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "game/powers/activate_booster_button.h"
#include "game/rewards/calendar/daily_log_in_checker.h"
#include "game/screens/places/location_card.h"
#include "game/screens/tutorial/older_hints.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/windows/pop_up_controller.h"
#include "utilities/animations/do_animation.h"

namespace game::screens {

using shell::ContextHUB;
using shell::TutorialController;
using shell::TutorialData;
using shell::TutorialObject;

namespace {

// Also one that hasn't begun or is done.
TutorialController* Known() {
    return ContextHUB<TutorialController>::TryGet();
}

TutorialController* Running() {
    TutorialController* const tutorial = Known();
    return tutorial && tutorial->IsActiveAndEnabled() ? tutorial : nullptr;
}

void OnPressed(TutorialObject button) {
    if (TutorialController* const tutorial = Known()) tutorial->data.pressedButton.insert(button);
}

}

void TutorialHintView::Describe(engine::Fields<TutorialHintView>& fields) {
    fields("hintText", &TutorialHintView::_hintText).Required();
    fields("openAnimation", &TutorialHintView::_openAnimation);
    fields("closeAnimation", &TutorialHintView::_closeAnimation);
}

void TutorialHintView::Show() {
    // A bubble shown again while it closes has that animation stopped first, so that its end can't
    // switch the object off after it was switched on here.
    if (std::exchange(_isClosingsAnimationPlaying, false)) _closeAnimation->Kill();
    _isOpen = true;
    object.SetActive(true);
    if (_openAnimation) _openAnimation->Play();
}

void TutorialHintView::Hide() {
    // A second call while closing must not start the animation anew.
    if (_isClosingsAnimationPlaying) return;
    // Without a closing animation, or if the bubble wasn't open, the object goes off at once.
    if (!std::exchange(_isOpen, false) || !_closeAnimation) return object.SetActive(false);
    _isClosingsAnimationPlaying = true;
    _closeAnimation->Play([this] {
        _isClosingsAnimationPlaying = false;
        object.SetActive(false);
    });
}

void TutorialHintView::OnLateFrame() {
    auto& place = *object.Get<engine::Rectangle>();
    const engine::Area seen = place.OnScreen();
    const engine::PixelRect screen = engine::Screen::SafeArea();
    const auto left = static_cast<float>(screen.x), right = static_cast<float>(screen.x + screen.width);
    // At most one side counts for a bubble that fits. With a safe area from 0 to 1000, one from
    // -30 to 170 gives 30, and one from 900 to 1040 gives -40.
    const float shift = std::max(left - seen.min.x, 0.0f) - std::max(seen.max.x - right, 0.0f);
    // The shift is in pixels and the position in the canvas's units, hence the conversion. Once
    // inside, the bubble is left alone.
    if (shift != 0) place.SetAnchoredPosition(place.AnchoredPosition() + engine::Canvas::Above(object)->ToUnits({shift, 0}));
}

void TutorialHintView::SetTerm(const std::string& term) { _hintText->SetTerm(term); }

void TutorialStageListener::OnStarted() {
    TutorialController* const tutorial = Running();
    if (!tutorial) return;
    tutorial->onEnteredNewStage.Add(this, &TutorialStageListener::Look);
    tutorial->onComplete.Add(this, &TutorialStageListener::Look);
    // The current stage may have begun before this registered, and its event won't come again.
    Look();
}

void TutorialStageListener::Look() {
    // Not Running: completion calls this too, and hints must still be able to go when the tutorial
    // is no longer active.
    if (TutorialController* const tutorial = Known()) OnStage(tutorial->data);
}

void TutorialHint::Describe(engine::Fields<TutorialHint>& fields) { fields("hintView", &TutorialHint::hintView).Required(); }

void TutorialHint::ShowHint(bool isShown) {
    // Hiding what was never shown must not make it.
    if (!made && !isShown) return;
    if (!made) made = &Instantiate(*hintView, &object);
    auto* const bubble = made->Get<TutorialHintView>();
    // A template without a bubble component is a plain badge, which has no text or animations and
    // is just switched on or off.
    if (!bubble) return made->SetActive(isShown);
    if (!hintTerm.empty()) bubble->SetTerm(hintTerm);
    isShown ? bubble->Show() : bubble->Hide();
}

void TutorialSoftHintActivator::Describe(engine::Fields<TutorialSoftHintActivator>& fields) {
    fields.Include<TutorialHint>();
    fields("hintType", &TutorialSoftHintActivator::_hintType).Required();
}

void TutorialHardHintController::OnCreated() {
    current = this;
    object.SetActive(false);
}

// The target stays where it is in its screen, which may arrange it.
void TutorialHardHintController::Show(engine::Object& target) {
    object.SetActive(true);
    engine::Ref<engine::Canvas>& lift = _active[target.Id()];
    // Stages that follow each other may lift the same target; it keeps the canvas it has. For a
    // new target the lookup above has put in an empty reference.
    if (lift) return;
    lift = &target.Add<engine::Canvas>();
    // One above the fade's own canvas: if that has order 10, the target gets 11.
    lift->SetOrder(engine::Canvas::Above(object)->Order() + 1);
    lift->SetSortsApart(true);
}

void TutorialHardHintController::Close(engine::Object& target) {
    const auto lifted = _active.find(target.Id());
    // Listeners whose object isn't meant call this at every look. Without an entry they must leave
    // the fade alone, as it may serve another target.
    if (lifted == _active.end()) return;
    object.SetActive(false);
    // Before the erasure, since the entry holds the reference to the canvas.
    engine::Destroy(lifted->second.Get());
    _active.erase(lifted);
}

void TutorialHardHintController::CloseFade() {
    object.SetActive(false);
    _active.clear();
}

void TutorialHardHintActivator::OnStage(TutorialData& data) {
    isLifted = data.hintObject.contains(_hintType);
    if (auto* const fade = TutorialHardHintController::Current()) isLifted ? fade->Show(object) : fade->Close(object);
    TutorialSoftHintActivator::OnStage(data);
}

void TutorialHardHintActivator::OnDestroyed() {
    auto* const fade = TutorialHardHintController::Current();
    // Only the one that was lifted closes the fade; otherwise the end of an unrelated object would
    // uncover the screen.
    if (fade && isLifted) fade->CloseFade();
}

void TutorialTaskCompleteHintCondition::Describe(engine::Fields<TutorialTaskCompleteHintCondition>& fields) {
    fields("levelId", &TutorialTaskCompleteHintCondition::levelId).Range(0, 1);
    fields("taskId", &TutorialTaskCompleteHintCondition::taskId).Range(0, 100);
}

bool TutorialTaskCompleteHintCondition::CheckCondition() const {
    const TutorialController* const tutorial = Known();
    return tutorial && tutorial->IsTaskComplete(levelId, taskId);
}

void TutorialConditionalSoftHintView::Describe(engine::Fields<TutorialConditionalSoftHintView>& fields) {
    fields.Include<TutorialSoftHintActivator>();
    fields("hintCondition", &TutorialConditionalSoftHintView::_hintCondition);
    fields("closeTriggers", &TutorialConditionalSoftHintView::_closeTriggers);
}

void TutorialConditionalSoftHintView::OnStarted() {
    TutorialSoftHintActivator::OnStarted();
    // The base may already have shown the hint by now. A press before that is harmless, as hiding
    // does nothing until the hint is made.
    for (const engine::Ref<engine::Button>& trigger : _closeTriggers) trigger->clicked.AddFunction(this, [this] { ShowHint(false); });
}

void TutorialConditionalSoftHintView::OnStage(TutorialData& data) {
    const bool holds = !_hintCondition || _hintCondition->CheckCondition();
    // The order matters: while the condition fails, the request isn't erased and waits for a later
    // stage. If it first holds in the third, that one erases 1 entry and shows the hint; the
    // fourth erases 0 and hides it.
    ShowHint(holds && data.conditionalHintObject.erase(_hintType) > 0);
}

void ConditionalHintTrigger::Describe(engine::Fields<ConditionalHintTrigger>& fields) {
    fields.Include<TutorialHint>();
    fields("tutorialObject", &ConditionalHintTrigger::_tutorialObject).Required();
}

// Leaves out the base's registration, since stages don't matter here: the request is looked up at
// the press. Erasing it makes later presses do nothing.
void ConditionalHintTrigger::OnStarted() {
    object.Get<engine::Button>()->clicked.AddFunction(this, [this] {
        TutorialController* const tutorial = Running();
        if (tutorial && tutorial->data.conditionalHintObject.erase(_tutorialObject) > 0) ShowHint(true);
    });
}

bool LocationCardHintView::IsFarm() const { return object.Get<LocationCardView>()->mapId == 0; }

void LocationCardHintView::OnStarted() {
    // The card's mapId must be set by now. Other cards neither listen to stages nor report
    // presses.
    if (!IsFarm()) return;
    TutorialStageListener::OnStarted();
    object.Get<engine::Button>()->clicked.AddFunction(this, [] { OnPressed(TutorialObject::FarmLocationCardView); });
}

void LocationCardHintView::OnStage(TutorialData& data) { ShowHint(data.hintObject.contains(TutorialObject::FarmLocationCardView)); }

void TutorialBoosterButtonHintView::OnStarted() {
    const shell::BoosterType type = object.Get<powers::ActivateBoosterButton>()->boosterType();
    if (type == shell::BoosterType::Magneto) _hintType = TutorialObject::MagnetoBoosterButton;
    else if (type == shell::BoosterType::HoleRain) _hintType = TutorialObject::RadarBoosterButton;
    else return;
    SetHintTerm(_hintType == TutorialObject::MagnetoBoosterButton ? "Tutorial/FirstBooster" : "Tutorial/SecondBooster");
    object.Get<engine::Button>()->clicked.AddFunction(this, [this] { OnPressed(*_hintType); });
    // Last, because it may call OnStage at once, which reads _hintType without a check and needs
    // the term in place. Other boosters have returned before this, so they never get there.
    TutorialStageListener::OnStarted();
}

void TutorialBoosterButtonHintView::OnStage(TutorialData& data) { ShowHint(data.hintObject.contains(*_hintType)); }

void TutorialDailyPopUpActivator::OnStage(TutorialData& data) {
    shell::PopUpController* const queue = ContextHUB<shell::PopUpController>::TryGet();
    // Without a queue the request stays in the data, for the next look to find.
    if (!data.popups.contains(TutorialObject::DailyPopUp) || !queue) return;
    const auto forget = [] {
        // Looks the tutorial up again, as it may have ended or gone by the time the queue calls
        // this.
        if (TutorialController* const tutorial = Running()) tutorial->data.popups.erase(TutorialObject::DailyPopUp);
    };
    queue->AddPopUpToTempStack({shell::PopUpPriority::Tutorial, &rewards::DailyLogInChecker::OpenCalendar, forget});
}

void TutorialWarning::Describe(engine::Fields<TutorialWarning>& fields) {
    fields.Include<TutorialHint>();
    fields("object", &TutorialWarning::_object).Required();
}

void TutorialWarning::OnStarted() {
    TutorialStageListener::OnStarted();
    object.Get<engine::Button>()->clicked.AddFunction(this, [this] {
        TutorialController* const tutorial = Known();
        if (!tutorial) return;
        // Without the erasure, the next stage would find the entry and show the badge again.
        tutorial->data.warnings.erase(_object);
        ShowHint(false);
    });
}

void TutorialButtonView::OnClick() { OnPressed(_buttonType); }

void TutorialPassiveButtonView::Describe(engine::Fields<TutorialPassiveButtonView>& fields) {
    fields("buttonType", &TutorialPassiveButtonView::_buttonType).Required();
    fields.Operation("OnClick", &TutorialPassiveButtonView::OnClick);
}

void TutorialPassiveButtonView::OnClick() { OnPressed(_buttonType); }

void TutorialPreview::OnCreated() {
    controller = std::make_unique<TutorialController>(*flow);
    controller->isTutorialActive = true;
    shell::ApplicationController::run.uiCanvas = &object;
    // Before Start, so that whatever looks for the tutorial while it starts finds this one.
    ContextHUB<TutorialController>::Add(controller.get());
    controller->Start();
}

void TutorialPreview::OnStarted() {
    object.ForEachBelow([](engine::Object& each) {
        if (auto* const badge = each.Get<HintView>()) HintsController::AddView(*badge);
    });
    HintsController::UpdateViews();
}

void TutorialPreview::OnDestroyed() {
    // The hub was given a bare pointer, so it must let go before the controller is destroyed.
    ContextHUB<TutorialController>::Remove();
    controller.reset();
}

}
