/*
 * Shows toys arriving at the pass during a round. Show makes the label on first use and hands each
 * find to Count, which starts a routine that keeps the panel in view, unless one is running, and
 * another that flies a copy of the toy to the icon. The routines share _visibleDuration, which
 * each find sets back to 0. The number in found lags behind the stage's progress until the toy has
 * landed, so the progress must be raised before Show is called.
 */
#include "game/events/pass/battle_pass_action_label.h"

#include <algorithm>

#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"

namespace game::events {

using engine::Rectangle;
using shell::GameEvents;

namespace {

constexpr engine::Preference<bool> isFirstToyTold{"IsFirstToyTold"};

// Not while the last seconds are counted: the next toy is told of then.
bool HasTimeToRead() {
    constexpr int enough = 10;  // seconds
    const auto& clock = rounds::LocalInformation::display.actionTimer;
    // Without a clock there is time enough; with 11 seconds left the message may come, with 10 it
    // may not.
    return !clock || clock->totalSeconds() > enough;
}

}

void BattlePassActionLabel::Describe(engine::Fields<BattlePassActionLabel>& fields) {
    fields("panel", &BattlePassActionLabel::panel).Required();
    fields("icon", &BattlePassActionLabel::icon).Required();
    fields("slider", &BattlePassActionLabel::slider).Required();
    fields("textCurrentStage", &BattlePassActionLabel::textCurrentStage).Required();
    fields("item", &BattlePassActionLabel::item).Required();
    fields("effectClaim", &BattlePassActionLabel::effectClaim);
    fields("flyDuration", &BattlePassActionLabel::flyDuration).Range(0.05, 5);
    fields("showDuration", &BattlePassActionLabel::showDuration).Range(0.5, 20);
}

void BattlePassActionLabel::Show(const BattlePassStage& stage) {
    if (!current) {
        const engine::Object* const label = engine::Resources::Load<engine::Object>("pass/action_label");
        if (!label) return;
        // The new label enters itself as current in OnCreated, which is why current is checked
        // once more below.
        engine::Instantiate(*label);
    }
    if (current) current->Count(stage);
}

void BattlePassActionLabel::OnCreated() {
    current = this;
    panel->Get<Rectangle>()->SetAnchoredPosition({hiddenAt, 0});
    engine::EventBus::Add(GameEvents::Winner, this, &BattlePassActionLabel::ForceHideProgress);
    engine::EventBus::Add(GameEvents::GameOver, this, &BattlePassActionLabel::ForceHideProgress);
}

void BattlePassActionLabel::Count(const BattlePassStage& stage) {
    engine::Ref<engine::Object>& board = rounds::LocalInformation::display.passingBoard;  // none before a round's first toy
    // Told once it was read: another message may take its place.
    if (!board && !isFirstToyTold.Get() && HasTimeToRead()) {
        rounds::RoundMessage::Say("Pass/FirstToy", [] { isFirstToyTold.Set(true); });
    }
    // Written through the reference into LocalInformation, so the round's later toys find a board
    // and skip the message. If too few seconds were left, the preference stays unset and a later
    // round can still tell it.
    board = panel;
    _visibleDuration = 0;
    if (!showing.IsRunning()) {
        // The progress already holds this toy, which is still in the air: at 3 of 5 the slider
        // starts at 2 and gets to 3 on landing. A running show keeps its numbers, since each
        // flight adds its own toy.
        ApplyStageData(stage, stage.progress - 1);
        showing = StartRoutine(ShowProcess());
    }
    StartRoutine(ItemFlyProcess());
}

void BattlePassActionLabel::ApplyStageData(const BattlePassStage& stage, int progress) {
    _currentStage = &stage;
    found = progress;
    icon->SetSprite(stage.config->task.icon);
    slider->SetRange(0, static_cast<float>(stage.config->task.count));
    slider->SetValue(static_cast<float>(found));
    // The order counts from 0, so it equals the number of stages before this one.
    textCurrentStage->SetText(fmt::format("{}", stage.orderId));
}

void BattlePassActionLabel::SlideTo(float x) {
    engine::SlideTo(*panel->Get<Rectangle>(), x, 0.35f).With(engine::Ease::CubicOut).Unscaled();
}

engine::Routine BattlePassActionLabel::ShowProcess() {
    SlideTo(0);
    // A toy found after 2 of the 2.5 seconds starts the count anew, so the panel stays for 4.5 in
    // all.
    for (; _visibleDuration < showDuration; _visibleDuration += engine::Time::FrameTime()) co_await engine::NextFrame();
    SlideTo(hiddenAt);
}

// In real time: a toy that is found with the last bite arrives all the same.
engine::Routine BattlePassActionLabel::ItemFlyProcess() {
    engine::Image& toy = engine::Instantiate(*item, &object);
    toy.SetSprite(icon->GetSprite());
    toy.object.SetActive(true);
    co_await engine::ScaleTo(toy.transform, 1, 0.2f).From(0).With(engine::Ease::BackOut).Unscaled();
    co_await engine::RealSeconds(0.2);
    // Not awaited, so the toy shrinks while it moves.
    engine::ScaleTo(toy.transform, 0.4f, flyDuration).Unscaled();
    co_await engine::MoveTo(toy.transform, icon->transform.Position(), flyDuration).With(engine::Ease::Linear).Unscaled();
    engine::Destroy(&toy.object);
    // The cap is for a toy that lands after the label has turned to the next stage: with found and
    // progress both 0, min(1, 0) leaves it at 0.
    found = std::min(found + 1, _currentStage->progress.Value());
    TweenTo(*slider, &engine::Slider::Value, &engine::Slider::SetValue, static_cast<float>(found), 0.15f).Unscaled();
    if (effectClaim) {
        engine::Object& effect = engine::Instantiate(*effectClaim, &object);
        effect.transform.SetPosition(icon->transform.Position());
        effect.transform.SetLocalScale(engine::Vec3(0.6f));
        engine::DestroyAfter(&effect, 0.5f);
    }
    engine::PunchScale(icon->transform, engine::Vec3(0.25f), 0.3f);

    // All are found: once that was seen, what to look for now.
    if (!_currentStage->config->task.IsCompleted(found)) co_return;
    co_await engine::RealSeconds(0.8);
    // The model moved on when the last toy fell in, before this flight began. After the track's
    // last stage it returns the same stage, and the label just leaves.
    const BattlePassStage& next = BattlePassModel::Current().CurrentStage();
    if (&next == _currentStage || !showing.IsRunning()) co_return;
    ApplyStageData(next, next.progress);
    engine::PunchScale(icon->transform, engine::Vec3(0.25f), 0.3f);
    _visibleDuration = 0;
}

// The round is over.
void BattlePassActionLabel::ForceHideProgress() { _visibleDuration = showDuration; }

}
