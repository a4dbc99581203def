/*
 * Runs the panel that ends an event's round: it shows how the stage went, counts up what was found
 * and lets a won reward be claimed. Show must come first, as it sets the event, progress and
 * outcome that the other methods read. It then starts one of two counting routines. A claim pays
 * through the event's parameters, waits a moment and leaves by the same path as the home button.
 */
#include "game/events/rounds/event_result.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/tweens/tween.h"
#include "game/events/cycle/event_starter.h"
#include "game/events/rounds/event_parameters.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/rewards/cards/grant.h"
#include "game/rounds/local_information.h"
#include "game/rounds/start_game.h"
#include "game/shell/names/game_events.h"

namespace game::events {

void EventResult::Describe(engine::Fields<EventResult>& fields) {
    fields("picture", &EventResult::picture);
    fields("won", &EventResult::won).Required();
    fields("lost", &EventResult::lost).Required();
    fields("stageText", &EventResult::stageText).Required();
    fields("counter", &EventResult::counter).Required();
    fields("countsReached", &EventResult::countsReached);
    fields("bar", &EventResult::bar);
    fields("doneCheck", &EventResult::doneCheck).Required();
    fields("timeOut", &EventResult::timeOut);
    fields("claimButton", &EventResult::claimButton).Required();
    fields("rewardIcon", &EventResult::rewardIcon).Required();
    fields("rewardText", &EventResult::rewardText).Required();
    fields("homeButton", &EventResult::homeButton).Required();
    fields("countDelay", &EventResult::countDelay).Range(0, 10);
    fields("countDuration", &EventResult::countDuration).Range(0.01, 10);
    fields("delayBeforeHome", &EventResult::delayBeforeHome).Range(0, 10);
}

// Keeps pointers to the event and its progress, not copies, so both must live for as long as the
// panel can be used.
void EventResult::Show(const StagedEventParameters& played, const EventProgress& reached, const EventOutcome& how) {
    event = &played;
    progress = &reached;
    outcome = how;
    EventStarter::SetCompleteEventMatch(event->eventType);
    const EventStageData& stage = event->stages[outcome.stage];
    if (picture && stage.picture) picture->SetSubject(stage.picture.Get());
    for (const auto& part : won) part->SetActive(outcome.isWon);
    for (const auto& part : lost) part->SetActive(!outcome.isWon);
    stageText->SetParameter("$", fmt::format("{}", outcome.stage + 1));
    doneCheck->SetActive(false);
    if (timeOut) timeOut->SetActive(!outcome.isWon);
    if (bar) bar->SetRange(0, static_cast<float>(stage.goal));
    ShowReward();
    // The count starts at what earlier rounds had found, so that number stands there during
    // countDelay.
    if (countsReached) ShowCount(outcome.before);
    claimButton->clicked.Add(this, &EventResult::ClaimReward);
    homeButton->clicked.Add(this, &EventResult::Leave);
    object.SetActive(true);
    StartRoutine(countsReached ? CountAnimation() : CountAndFade());
    engine::EventBus::Broadcast(shell::GameEvents::FinishAdditionalZubos);
}

void EventResult::ShowReward() {
    const rewards::BonusLook look = event->LookOf(outcome.stage, *progress);
    claimButton->object.SetActive(outcome.isWon);
    rewardIcon->SetSprite(look.icon);
    rewardText->SetText(look.amount);
}

void EventResult::ShowCount(int count) {
    // Without a bar there is no goal to show and the count isn't capped. With one, 14 of 12 reads
    // 12/12.
    if (!bar) return counter->SetText(fmt::format("x{}", count));
    const int goal = event->stages[outcome.stage].goal;
    bar->SetSilently(static_cast<float>(std::min(count, goal)));
    counter->SetText(fmt::format("{}/{}", std::min(count, goal), goal));
}

engine::Routine EventResult::CountAnimation() {
    co_await engine::RealSeconds(countDelay);
    // part grows by the share of countDuration that a frame took. With before 3 and count 8, half
    // way gives 3 + int(2.5) = 5.
    for (float part = 0; part < 1; part += engine::Time::FrameTime(engine::Clock::Real) / countDuration) {
        ShowCount(outcome.before + static_cast<int>(part * static_cast<float>(outcome.count - outcome.before)));
        co_await engine::NextFrame();
    }
    // The loop stops once part reaches 1, so the exact count is set here.
    ShowCount(outcome.count);
    doneCheck->SetActive(outcome.isWon);
}

engine::Routine EventResult::CountAndFade() {
    using engine::CanvasGroup;
    auto& look = counter->object.GetOrAdd<CanvasGroup>();
    counter->SetText("");
    // A lost stage keeps the counter blank.
    if (!outcome.isWon) co_return;
    co_await engine::RealSeconds(countDelay);
    // One step a frame: a goal of 12 takes 12 frames, whatever countDuration says.
    for (int count = 1; count <= event->stages[outcome.stage].goal; ++count) {
        counter->SetText(fmt::format("x{}", count));
        co_await engine::NextFrame();
    }
    co_await engine::TweenTo(look, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, 1).With(engine::Ease::Linear).Unscaled();
    doneCheck->SetActive(true);
}

// A click in the frame of the claim is too late for anything else.
void EventResult::ClaimReward() {
    // exchange returns the old value, so a second click finds true and pays nothing.
    if (std::exchange(isClaimed, true)) return;
    claimButton->object.SetActive(false);
    // Home is locked so that a click can't leave before the claim calls back and the wait is over.
    homeButton->SetInteractable(false);
    rewards::ShowClaimed(claimButton->transform.Position());
    const money::CollectedFrom here(claimButton->transform.Position());
    // The Ref is tested before use, since the panel may be gone by the time the claim calls back.
    event->Claim(outcome.stage, *progress, [result = engine::Ref(this)] {
        if (result) result->StartRoutine(result->WaitBeforeHome());
    });
}

engine::Routine EventResult::WaitBeforeHome() {
    co_await engine::RealSeconds(delayBeforeHome);
    Leave();
}

void EventResult::Leave() {
    if (rounds::LocalInformation::round.Leave()) rounds::StartGame::UnloadEventMode();
}

}
