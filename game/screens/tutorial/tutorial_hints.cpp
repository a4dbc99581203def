#include "game/screens/tutorial/tutorial_hints.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/powers/activate_booster_button.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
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

TutorialController* Running() {
    TutorialController* tutorial = nullptr;
    return ContextHUB<TutorialController>::TryGet(tutorial) && tutorial->IsActiveAndEnabled() ? tutorial : nullptr;
}

}

void TutorialHintView::Describe(engine::Fields<TutorialHintView>& fields) {
    fields("hintText", &TutorialHintView::_hintText).Required();
    fields("openAnimation", &TutorialHintView::_openAnimation);
    fields("closeAnimation", &TutorialHintView::_closeAnimation);
}

void TutorialHintView::Show() {
    if (std::exchange(_isClosingsAnimationPlaying, false)) _closeAnimation->Kill();
    _isOpen = true;
    object.SetActive(true);
    if (_openAnimation) _openAnimation->Play();
}

void TutorialHintView::Hide() {
    if (_isClosingsAnimationPlaying) return;
    if (!std::exchange(_isOpen, false) || !_closeAnimation) return object.SetActive(false);
    _isClosingsAnimationPlaying = true;
    _closeAnimation->Play([this] {
        _isClosingsAnimationPlaying = false;
        object.SetActive(false);
    });
}

void TutorialHintView::SetTerm(const std::string& term) { _hintText->SetTerm(term); }

void TutorialStageListener::OnCreated() {
    TutorialController* const tutorial = Running();
    if (!tutorial) return OnNoTutorial();
    tutorial->onEnteredNewStage.Add(this, &TutorialStageListener::Look);
    Look();
}

void TutorialStageListener::Look() {
    if (TutorialController* const tutorial = Running()) OnStage(tutorial->data);
}

void TutorialSoftHintActivator::Describe(engine::Fields<TutorialSoftHintActivator>& fields) {
    fields("hintType", &TutorialSoftHintActivator::_hintType).Required();
    fields("hintView", &TutorialSoftHintActivator::_hintView).Required();
}

void TutorialSoftHintActivator::OnStage(TutorialData& data) {
    data.hintObject.contains(_hintType) ? _hintView->Show() : _hintView->Hide();
}

void TutorialHardHintController::OnCreated() {
    current = this;
    object.SetActive(false);
}

void TutorialHardHintController::Show(engine::Object& target) {
    object.SetActive(true);
    Close(target);
    object.SetActive(true);
    _active.push_back({&target, target.Parent(), target.Index()});
    target.SetParent(&object);
}

void TutorialHardHintController::Close(engine::Object& target) {
    const auto lifted = std::ranges::find(_active, &target, [](const HardHintData& each) { return each.target.Get(); });
    if (lifted == _active.end()) return;
    object.SetActive(false);
    target.SetParent(lifted->originParent.Get());
    target.SetIndex(lifted->index);
    _active.erase(lifted);
}

void TutorialHardHintActivator::Describe(engine::Fields<TutorialHardHintActivator>& fields) {
    fields.Include<TutorialSoftHintActivator>();
    fields("target", &TutorialHardHintActivator::_target).Required();
}

void TutorialHardHintActivator::OnStage(TutorialData& data) {
    if (auto* const fade = TutorialHardHintController::Current()) {
        data.hintObject.contains(_hintType) ? fade->Show(*_target) : fade->Close(*_target);
    }
    TutorialSoftHintActivator::OnStage(data);
}

void TutorialTaskCompleteHintCondition::Describe(engine::Fields<TutorialTaskCompleteHintCondition>& fields) {
    fields("levelId", &TutorialTaskCompleteHintCondition::levelId).Range(0, 1);
    fields("taskId", &TutorialTaskCompleteHintCondition::taskId).Range(0, 100);
}

bool TutorialTaskCompleteHintCondition::CheckCondition() const {
    TutorialController* tutorial = nullptr;
    return ContextHUB<TutorialController>::TryGet(tutorial) && tutorial->IsTaskComplete(levelId, taskId);
}

void TutorialConditionalSoftHintView::Describe(engine::Fields<TutorialConditionalSoftHintView>& fields) {
    fields.Include<TutorialSoftHintActivator>();
    fields("hintCondition", &TutorialConditionalSoftHintView::_hintCondition);
    fields("closeTriggers", &TutorialConditionalSoftHintView::_closeTriggers);
}

void TutorialConditionalSoftHintView::OnCreated() {
    TutorialStageListener::OnCreated();
    for (const engine::Ref<engine::Button>& trigger : _closeTriggers) trigger->clicked.AddFunction(this, [this] { _hintView->Hide(); });
}

void TutorialConditionalSoftHintView::OnStage(TutorialData& data) {
    const bool holds = !_hintCondition || _hintCondition->CheckCondition();
    holds && data.conditionalHintObject.erase(_hintType) > 0 ? _hintView->Show() : _hintView->Hide();
}

void ConditionalHintTrigger::Describe(engine::Fields<ConditionalHintTrigger>& fields) {
    fields("hint", &ConditionalHintTrigger::_hint).Required();
    fields("button", &ConditionalHintTrigger::_button).Required();
    fields("tutorialObject", &ConditionalHintTrigger::_tutorialObject).Required();
}

void ConditionalHintTrigger::OnCreated() {
    if (!Running()) return;
    _button->clicked.AddFunction(this, [this] {
        TutorialController* const tutorial = Running();
        if (tutorial && tutorial->data.conditionalHintObject.erase(_tutorialObject) > 0) _hint->Show();
    });
}

void LocationCardHintView::Describe(engine::Fields<LocationCardHintView>& fields) {
    fields("hint", &LocationCardHintView::_hint).Required();
    fields("locationCard", &LocationCardHintView::_locationCard).Required();
}

void LocationCardHintView::OnStage(TutorialData& data) {
    const bool isMeant = _locationCard->mapId == 0 && data.hintObject.contains(TutorialObject::FarmLocationCardView);
    isMeant ? _hint->Show() : _hint->Hide();
}

void TutorialBoosterButtonHintView::Describe(engine::Fields<TutorialBoosterButtonHintView>& fields) {
    fields("hint", &TutorialBoosterButtonHintView::_hint).Required();
    fields("boosterButton", &TutorialBoosterButtonHintView::_boosterButton).Required();
}

void TutorialBoosterButtonHintView::OnStage(TutorialData& data) {
    const shell::BoosterType type = _boosterButton->boosterType();
    const bool isFirst = type == shell::BoosterType::Magneto, isSecond = type == shell::BoosterType::HoleRain;
    const TutorialObject meant = isFirst ? TutorialObject::MagnetoBoosterButton : TutorialObject::RadarBoosterButton;
    if ((!isFirst && !isSecond) || !data.hintObject.contains(meant)) return _hint->Hide();
    _hint->SetTerm(isFirst ? "Tutorial/FirstBooster" : "Tutorial/SecondBooster");
    _hint->Show();
}

void TutorialDailyPopUpActivator::OnStage(TutorialData& data) {
    shell::PopUpController* queue = nullptr;
    if (!data.popups.contains(TutorialObject::DailyPopUp) || !ContextHUB<shell::PopUpController>::TryGet(queue)) return;
    queue->AddPopUpToTempStack({shell::PopUpPriority::Tutorial, &rewards::DailyRewardsPopup::Open, [] {
        if (TutorialController* const tutorial = Running()) tutorial->data.popups.erase(TutorialObject::DailyPopUp);
    }});
}

void TutorialWarning::Describe(engine::Fields<TutorialWarning>& fields) {
    fields("object", &TutorialWarning::_object).Required();
    fields("warning", &TutorialWarning::_warning).Required();
    fields("buttons", &TutorialWarning::_buttons);
}

void TutorialWarning::OnCreated() {
    TutorialStageListener::OnCreated();
    if (!Running()) return;
    for (const engine::Ref<engine::Button>& button : _buttons) button->clicked.Add(this, &TutorialWarning::OnSeen);
}

void TutorialWarning::OnSeen() {
    if (TutorialController* const tutorial = Running()) tutorial->data.warnings.erase(_object);
    _warning->SetActive(false);
}

void TutorialButtonView::OnClick() {
    TutorialController* tutorial = nullptr;
    if (ContextHUB<TutorialController>::TryGet(tutorial)) tutorial->data.pressedButton.insert(_buttonType);
}

void TutorialPreview::OnCreated() {
    controller = std::make_unique<TutorialController>(*engine::Resources::Load<shell::TutorialFlow>());
    controller->isTutorialActive = true;
    shell::ApplicationController::run.uiCanvas = &object;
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
    ContextHUB<TutorialController>::Remove();
    controller.reset();
}

}
