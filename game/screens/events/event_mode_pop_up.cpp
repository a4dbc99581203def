/*
 * Draws an event's pop-up and turns its buttons into rounds and claims. Connect() has to come
 * first, as it stores the handler that the other methods ask. Show() and each finished claim go
 * through Refresh(), which draws the stages and then the times; between those, ShowTime() also
 * runs on each update of the handler and when the gems change. A press to play sets _isPlaying,
 * which freezes ShowTime() until Refresh() clears it. There are two layouts: with progressText the
 * slider counts the items of the current stage, without it the slider is a track across all
 * stages.
 */
#include "game/screens/events/event_mode_pop_up.h"

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"
#include "engine/tweens/tween.h"
#include "game/events/rounds/event_parameters.h"
#include "game/money/money.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/progress/islet.h"
#include "game/rewards/cards/grant.h"
#include "game/screens/events/event_mode_handler.h"
#include "game/screens/events/open_event_button.h"
#include "game/screens/pregame/booster_view.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/scenes/load_screen_link.h"
#include "utilities/animations/do_animation.h"

namespace game::screens {

using engine::CanvasGroup;
using engine::Ref;
using events::EventProgress;
using events::EventStageData;
using events::StagedEventParameters;

// The four state objects are required because SetState() uses them without a check. The picture,
// the goal and the claim button may be missing from a view.
void EventRewardView::Describe(engine::Fields<EventRewardView>& fields) {
    fields("picture", &EventRewardView::picture);
    fields("goalText", &EventRewardView::goalText);
    fields("rewardIcons", &EventRewardView::rewardIcons);
    fields("rewardTexts", &EventRewardView::rewardTexts);
    fields("inactiveState", &EventRewardView::inactiveState).Required();
    fields("availableState", &EventRewardView::availableState).Required();
    fields("activeState", &EventRewardView::activeState).Required();
    fields("doneState", &EventRewardView::doneState).Required();
    fields("claimRewardButton", &EventRewardView::claimRewardButton);
}

void EventRewardView::Init(std::function<void()> onClaim) {
    if (claimRewardButton) claimRewardButton->clicked.AddFunction(this, std::move(onClaim));
}

void EventRewardView::ShowStage(const StagedEventParameters& event, const EventProgress& reached, int stage) {
    const EventStageData& data = event.stages.at(stage);
    if (picture && data.picture) picture->SetSubject(data.picture.Get());
    if (goalText) goalText->SetText(fmt::format("x{}", data.goal));
    const rewards::BonusLook look = event.LookOf(stage, reached);
    for (const Ref<engine::Image>& icon : rewardIcons) icon->SetSprite(look.icon);
    for (const Ref<engine::Text>& text : rewardTexts) text->SetText(look.amount);
}

// Stops a running animation and puts back the scale and alpha that the animations change, or a
// view stopped halfway could stay squashed or faded. GetOrAdd also gives both looks the
// CanvasGroup that the animations fetch with a plain Get, so SetState() has to run before them.
void EventRewardView::SetState(EventStepState state) {
    unlocking.Stop();
    availableState->transform.SetLocalScale(1);
    for (const Ref<engine::Object>& look : {availableState, inactiveState}) look->GetOrAdd<CanvasGroup>().SetAlpha(1);
    inactiveState->SetActive(state == EventStepState::Inactive);
    availableState->SetActive(state == EventStepState::Available);
    activeState->SetActive(state == EventStepState::Active);
    doneState->SetActive(state == EventStepState::Done);
}

// Both animations are kept in the same field, so that the next SetState() can stop whichever is
// running.
void EventRewardView::PlayUnlockingAnimation() { unlocking = StartRoutine(UnlockingAnimation()); }
void EventRewardView::PlayActiveStateAnimation() { unlocking = StartRoutine(ActiveStateAnimation()); }

// Takes one second in all: half a second with the available look at height 0, then half a second
// in which it grows to full height while the inactive look fades. It expects the view to be in the
// Inactive state. The inactive look keeps alpha 0 afterwards, until SetState() resets it.
engine::Routine EventRewardView::UnlockingAnimation() {
    constexpr float seconds = 0.5f;
    availableState->SetActive(true);
    const auto grow = [this](float height) { availableState->transform.SetLocalScale({1, height, 1}); };
    grow(0);
    co_await engine::RealSeconds(seconds);
    // Not awaited, so that the fade runs alongside the growth below.
    engine::TweenTo(*inactiveState->Get<CanvasGroup>(), &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, seconds)
        .With(engine::Ease::Linear)
        .Unscaled();
    co_await engine::TweenValue(this, 0.0f, 1.0f, seconds, grow).With(engine::Ease::Linear).Unscaled();
    inactiveState->SetActive(false);
}

// Fades the available look in over one second, on top of the inactive one, which is switched off
// only at the end so that the place is not empty meanwhile.
engine::Routine EventRewardView::ActiveStateAnimation() {
    auto& look = *availableState->Get<CanvasGroup>();
    availableState->SetActive(true);
    look.SetAlpha(0);
    co_await engine::TweenTo(look, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 1).With(engine::Ease::Linear).Unscaled();
    inactiveState->SetActive(false);
}

// Only for views that have a claim button.
engine::Vec3 EventRewardView::ClaimPlace() const { return claimRewardButton->transform.Position(); }

// Fields that aren't required depend on the layout, and some decide how the pop-up behaves. With
// progressText set, claimIcon and claimText are needed too. With claimButton set, that one button
// claims the current stage. Staged events need giftView, the slider and a reward view for each
// stage.
void EventModePopUp::Describe(engine::Fields<EventModePopUp>& fields) {
    fields("titleText", &EventModePopUp::_titleText).Required();
    fields("descriptionText", &EventModePopUp::_descriptionText).Required();
    fields("place", &EventModePopUp::place);
    fields("item", &EventModePopUp::item);
    fields("inPopUpTimerLabel", &EventModePopUp::_inPopUpTimerLabel).Required();
    fields("inPopUpTimer", &EventModePopUp::_inPopUpTimer).Required();
    fields("durationTextObject", &EventModePopUp::_durationTextObject).Required();
    fields("closeButton", &EventModePopUp::_closeButton).Required();
    fields("fadeButton", &EventModePopUp::_fadeButton).Required();
    fields("playEventMode", &EventModePopUp::_playEventMode).Required();
    fields("cooldownTextObject", &EventModePopUp::_cooldownTextObject).Required();
    fields("cooldownText", &EventModePopUp::_cooldownText).Required();
    fields("skipCooldownButton", &EventModePopUp::_skipCooldownButton).Required();
    fields("price", &EventModePopUp::price).Required();
    fields("claimButton", &EventModePopUp::claimButton);
    fields("claimIcon", &EventModePopUp::claimIcon);
    fields("claimText", &EventModePopUp::claimText);
    fields("completeMark", &EventModePopUp::completeMark).Required();
    fields("overMark", &EventModePopUp::overMark).Required();
    fields("rewardViews", &EventModePopUp::_rewardViews);
    fields("stageViews", &EventModePopUp::stageViews);
    fields("giftView", &EventModePopUp::giftView);
    fields("progressSlider", &EventModePopUp::_progressSlider);
    fields("progressText", &EventModePopUp::progressText);
    fields("goalText", &EventModePopUp::goalText);
    fields("firstStep", &EventModePopUp::firstStep).Range(0, 1);
    fields("boostersSubMenu", &EventModePopUp::_boostersSubMenu);
    fields("showAnimation", &EventModePopUp::_showAnimation);
    fields.Operation("Hide", &EventModePopUp::Hide);
}

// Null if the event has no stages. Refresh() then skips drawing them; ShowStages() and the claims
// count on a result.
const StagedEventParameters* EventModePopUp::Stages() const { return dynamic_cast<const StagedEventParameters*>(&handler->parameters); }

void EventModePopUp::Connect(EventModeUIHandler& value) {
    handler = &value;
    object.SetActive(false);
    // An empty term leaves the text as the prefab has it.
    if (!value.parameters.popUpTitleTerm.term.empty()) _titleText->SetTerm(value.parameters.popUpTitleTerm.term);
    if (!value.parameters.popUpDescriptionTerm.term.empty()) _descriptionText->SetTerm(value.parameters.popUpDescriptionTerm.term);
    if (place) place->SetSubject(progress::IsletOf(value.parameters.location));
    price->SetText(fmt::format("{}", EventModeUIHandler::SkipCooldownPrice()));
    _closeButton->clicked.Add(this, &EventModePopUp::Hide);
    _playEventMode->clicked.Add(this, &EventModePopUp::Play);
    _skipCooldownButton->clicked.Add(this, &EventModePopUp::SkipCooldownForHard);
    // Gems can change while the pop-up is open, and the button that skips the pause has to follow
    // at once.
    money::Money::hardMoney->onUpdateCount.AddFunction(this, [this](int) {
        if (IsShowed()) ShowTime(handler->Look());
    });
    // The current stage is asked for at each press, because it moves on. The buttons of the reward
    // views below are tied to their own stage for good.
    if (claimButton) claimButton->clicked.AddFunction(this, [this] { ClaimReward(handler->kind.progress->CurrentStage()); });
    for (std::size_t i = 0; i < _rewardViews.size(); ++i) {
        _rewardViews[i]->Init([this, stage = static_cast<int>(i)] { ClaimReward(stage); });
    }
    if (giftView) giftView->Init([this] { ClaimGift(); });
}

bool EventModePopUp::IsShowed() const { return object.IsActiveSelf(); }

void EventModePopUp::Show(bool closesBeside) {
    if (IsShowed()) return;
    // Has to come before Refresh(), since ShowTime() does nothing while the pop-up is hidden.
    object.SetActive(true);
    _fadeButton->SetInteractable(closesBeside);
    Refresh();
    if (_boostersSubMenu) _boostersSubMenu->OnOpen(shell::GameModeExtension::HasRivals(handler->parameters.eventType));
    for (const auto& animation : _showAnimation) animation->Play();
    const EventProgress* const reached = handler->kind.progress;
    // TakeIsNeedUnlockingAnimation() stands last, so it isn't called at all in the layout with
    // progressText.
    const bool isAdvance = reached && !progressText && reached->TakeIsNeedUnlockingAnimation();
    if (isAdvance && !reached->IsGiftClaimed()) StartRoutine(ShowAdvance(reached->StagesDone()));
}

// The stage that was won last is walked along the track, as soon as somebody can see it, and the next one opens.
engine::Routine EventModePopUp::ShowAdvance(int reached) {
    const bool isToGift = reached == EventProgress::stages;
    // After the last stage the marker is the gift, which has no card; the lists would have no
    // entry at that index.
    const Ref<EventRewardView> marker = isToGift ? giftView : stageViews.at(reached), card = isToGift ? nullptr : _rewardViews.at(reached);
    // Refresh() has just put the slider at its final value, so the walk starts one step before it.
    // If there were 4 stages and firstStep were 0.2, a step would be 0.8 / 4 = 0.2, and with 2
    // stages done the slider would go from 0.4 to 0.6.
    const float to = _progressSlider->Value(), step = (1 - firstStep) / EventProgress::stages;
    if (reached > 0) {
        _progressSlider->SetSilently(to - step);
        marker->SetState(EventStepState::Inactive);
        if (firstStep > 0) stageViews.at(reached - 1)->SetState(EventStepState::Available);  // a race leaves it behind
    }
    // Back to closed, which is where the unlocking animation begins.
    if (card) card->SetState(EventStepState::Inactive);
    // The starting position is set above, before the wait, so the finished state doesn't show
    // first when the load screen goes.
    co_await shell::LoadScreenLink::WaitHiding();
    if (card) card->PlayUnlockingAnimation();
    // Before the first win there is nothing to walk; only the first card opens.
    if (reached == 0) co_return;
    co_await engine::TweenTo(*_progressSlider, &engine::Slider::Value, &engine::Slider::SetSilently, to, 1)
        .With(engine::Ease::Linear)
        .Unscaled();
    stageViews.at(reached - 1)->SetState(EventStepState::Done);
    if (!isToGift) marker->PlayActiveStateAnimation();
    else if (!handler->kind.progress->IsGiftClaimed()) marker->SetState(EventStepState::Active);
}

void EventModePopUp::Hide() {
    // Keeps the report and OnPopUpClosed() to one call for each opening.
    if (!IsShowed()) return;
    object.SetActive(false);
    services::AnalyticsTutorial::Send(fmt::format("Event_{}_close_tutorial", handler->kind.name));
    // This may end the event. The pop-up is already inactive by then, so the ShowTime() in End()
    // leaves it alone.
    handler->OnPopUpClosed();
}

void EventModePopUp::Refresh() {
    // Cleared first, because ShowTime() returns early while it is set.
    _isPlaying = false;
    // Once the event has ended, the stages stay as they were last drawn.
    if (Stages() && !handler->HasEnded()) ShowStages();
    ShowTime(handler->Look());
}

void EventModePopUp::ShowStages() {
    const StagedEventParameters& event = *Stages();
    const EventProgress& reached = *handler->kind.progress;
    const int done = reached.StagesDone(), current = reached.CurrentStage();
    for (int stage = 0; stage < EventProgress::stages; ++stage) {
        // The first match wins: claimed, won but not claimed, open to play, closed. With 2 stages
        // done and only stage 0 claimed, stage 0 is Done and stage 1 Active; stage 2 is Available
        // only if it is the current one and may be played.
        const EventStepState state = reached.IsClaimed(stage)                        ? EventStepState::Done
                                     : stage < done                                  ? EventStepState::Active
                                     : stage == current && reached.MayPlay()         ? EventStepState::Available
                                                                                     : EventStepState::Inactive;
        _rewardViews.at(stage)->ShowStage(event, reached, stage);
        _rewardViews[stage]->SetState(state);
        if (stageViews.empty()) continue;
        // The markers on the track tell what is won, not what is claimed: a won stage is Done here
        // while its card is still Active.
        stageViews.at(stage)->SetState(stage < done ? EventStepState::Done : state);
    }
    giftView->SetState(reached.IsGiftClaimed() ? EventStepState::Done : reached.IsCompleted() ? EventStepState::Active : EventStepState::Inactive);

    // The track is filled up to firstStep with no stage done and reaches 1 with all of them. This
    // layout ends here; the rest is for the one that counts items.
    if (!progressText) return _progressSlider->SetSilently(firstStep + (1 - firstStep) * static_cast<float>(done) / EventProgress::stages);
    const EventStageData& stage = event.stages[current];
    // Never more than the goal: 25 found of 20 reads 20/20. If no stage may be played, the count
    // is shown as full as well.
    const int found = reached.MayPlay() ? std::min(reached.Found(), stage.goal) : stage.goal;
    _progressSlider->SetRange(0, static_cast<float>(stage.goal));
    _progressSlider->SetSilently(static_cast<float>(found));
    progressText->SetText(fmt::format("{}/{}", found, stage.goal));
    const rewards::BonusLook reward = event.LookOf(current, reached);
    claimIcon->SetSprite(reward.icon);
    claimText->SetText(reward.amount);
    if (item && stage.picture) item->SetSubject(stage.picture.Get());
    if (goalText) goalText->SetText(fmt::format("x{}", stage.goal));
}

// Only in the layout with one claim button: the current stage is won, but its reward is not taken
// yet.
bool EventModePopUp::IsStageWaiting() const {
    if (!claimButton || handler->HasEnded()) return false;
    const EventProgress& reached = *handler->kind.progress;
    return reached.CurrentStage() < reached.StagesDone() && !reached.IsClaimed(reached.CurrentStage());
}

// Picks the one thing to show in the place of the play button. A waiting reward goes before the
// next round, and a round before the marks. overMark also appears while the event still runs, if
// no stage may be played and not all are won. Null means that all stages are won but something is
// still to be claimed elsewhere in the pop-up.
const engine::Object* EventModePopUp::WhatLeadsOn(const EventLook& look) const {
    if (IsStageWaiting()) return &claimButton->object;
    if (!look.isOver && look.mayPlay) return look.isPaused ? _cooldownTextObject.Get() : &_playEventMode->object;
    if (!look.isDone) return overMark.Get();
    return look.isComplete ? completeMark.Get() : nullptr;
}

void EventModePopUp::ShowTime(const EventLook& look) {
    // A free start begins the pause before the round is there. Without the check for _isPlaying,
    // the next update would swap the pressed play button for the pause text.
    if (!IsShowed() || _isPlaying) return;
    _durationTextObject->SetActive(!look.isOver);
    _inPopUpTimerLabel->SetTerm(look.isNextAwaited ? "Events/NextIn" : "Events/EndsIn");
    ShowEventTime(*_inPopUpTimer, look.durationLeft);
    ShowEventTime(*_cooldownText, look.cooldownLeft);
    _skipCooldownButton->SetInteractable(money::Money::hardMoney->CheckIsHave(EventModeUIHandler::SkipCooldownPrice()));
    const engine::Object* const leadsOn = WhatLeadsOn(look);
    // The alternatives share one parent, and every child but the chosen one is switched off.
    // Anything else placed under that parent would be hidden too.
    for (engine::Object* const each : _playEventMode->object.Parent()->Children()) each->SetActive(each == leadsOn);
}

void EventModePopUp::Play() {
    // Further taps are ignored until Refresh() clears the flag. It stays set if a round begins,
    // unless the handler finds later that the round can't be reached.
    if (std::exchange(_isPlaying, true)) return;
    if (!handler->Play()) Refresh();
}

void EventModePopUp::SkipCooldownForHard() {
    if (std::exchange(_isPlaying, true)) return;
    // Done by hand, since ShowTime() no longer updates the button while _isPlaying is set. If no
    // round begins, Refresh() sets it again by the gems left.
    _skipCooldownButton->SetInteractable(false);
    if (!handler->SkipCooldownForHard()) Refresh();
}

void EventModePopUp::ClaimReward(int stage) {
    const EventProgress* const reached = handler->kind.progress;
    // Only a stage that is won and not yet claimed passes: with 2 done, that can be stage 0 or 1.
    if (handler->HasEnded() || reached->IsClaimed(stage) || stage >= reached->StagesDone()) return;
    const engine::Vec3 here = claimButton ? claimButton->transform.Position() : _rewardViews[stage]->ClaimPlace();
    // A named local, so that it lives until Claim() below has returned.
    const money::CollectedFrom button(here);
    rewards::ShowClaimed(here);
    // The pop-up may be gone when the claim is finished, so the callback holds a Ref and tests it
    // before use.
    Stages()->Claim(stage, *reached, [popUp = Ref(this)] {
        if (!popUp) return;
        popUp->Refresh();
        engine::Touches::ScreenChanged();  // another button may lie where this one was
        popUp->handler->OnClaimReward();
    });
}

void EventModePopUp::ClaimGift() {
    const EventProgress* const reached = handler->kind.progress;
    // IsGiftClaimed() can't stop a second tap while the first claim is under way, because
    // ClaimGift() is only called in the callback. The flag covers that time.
    if (handler->HasEnded() || isGiftBeingClaimed || !reached->IsCompleted() || reached->IsGiftClaimed()) return;
    isGiftBeingClaimed = true;
    Stages()->gift->Claim([popUp = Ref(this), reached] {
        // Recorded before the test for the pop-up, so the gift counts as claimed even if the
        // pop-up is gone. That is why the progress is captured on its own.
        reached->ClaimGift();
        shell::rateUs->AddRateUsScore(3);
        if (!popUp) return;
        popUp->isGiftBeingClaimed = false;
        popUp->Refresh();
        popUp->handler->OnClaimReward();
    });
}

}
