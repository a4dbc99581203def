/*
 * Keeps the button and the pop-up of one event in step by giving both the same snapshot, the
 * EventLook that Look() builds from the stored event state and the progress. Update() acts on the
 * clock: it lifts a pause that has run out and ends an event whose time is up, or waits if the
 * pop-up is open. A free start and one for gems share MayStart() and Start(), which differ in the
 * pause they expect and the price they hand over. End() takes effect once and may start the next
 * event of the loop.
 */
#include "game/screens/events/event_mode_handler.h"

#include "game/boosters/boosters_controller.h"
#include "game/events/cycle/event_bonuses.h"
#include "game/money/price.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/local_information.h"
#include "game/rounds/start_game.h"
#include "game/screens/events/event_mode_pop_up.h"
#include "game/screens/events/open_event_button.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_prefs.h"

namespace game::screens {

using engine::TimeSpan;
using events::EventKind;
using events::EventModesPrefs;
using events::EventStarter;
using events::GameEventState;

EventModeUIHandler::EventModeUIHandler(shell::GameModeTypes event, engine::Object& openButtonsParent, engine::Object& popUpParent,
                                       bool isAfterRound)
    : event(event), kind(EventKind::Of(event)), parameters(*rounds::EventModesContainer::GetParameters(event)),
      openButton(engine::Instantiate(*parameters.openPopUpButton, &openButtonsParent).Get<OpenEventModePopUpButton>()),
      _popUp(engine::Instantiate(*parameters.popUp, &popUpParent).Get<EventModePopUp>()),
      endsWithPopUp(isAfterRound && EventStarter::DurationLeft(event) < TimeSpan(0)) {
    // Connect() hides the pop-up, so the first Update() below sees it as closed.
    _popUp->Connect(*this);
    openButton->Connect(*this);
    Update();
}

int EventModeUIHandler::SkipCooldownPrice() { return services::RSPrefs::GetInt("skipEventCooldownPrice"); }

EventLook EventModeUIHandler::Look() const {
    EventLook look;
    // For an event that is over, both times keep their defaults and it never counts as paused.
    look.isOver = hasEnded || endsWithPopUp;
    if (!look.isOver) {
        look.durationLeft = EventStarter::DurationLeft(event);
        look.isPaused = EventModesPrefs::LoadEventState(event) == GameEventState::Cooldown;
        if (look.isPaused) look.cooldownLeft = EventStarter::CooldownLeft(event);
    }
    if (kind.progress) {
        look.mayPlay = kind.progress->MayPlay();
        look.isDone = kind.progress->IsCompleted();
        look.isComplete = kind.progress->IsClaimedAllRewards();
        look.isNextAwaited = kind.progress->IsNextAwaited();
    }
    return look;
}

void EventModeUIHandler::Update() {
    if (hasEnded) return;
    if (!EventStarter::IsRunning(event)) return End();  // another one of its kind has taken its place
    if (EventStarter::DurationLeft(event) >= TimeSpan(0)) endsWithPopUp = false;  // a card has extended it
    EventLook look = Look();
    // At exactly zero the event still runs. Below it, a closed pop-up means the end at once; an
    // open one sets the flag, so the second Look() reports the event as over and End() waits for
    // OnPopUpClosed().
    if (!look.isOver && look.durationLeft < TimeSpan(0)) {
        if (!_popUp->IsShowed()) return End();
        endsWithPopUp = true;
        look = Look();
    }
    if (look.isPaused && look.cooldownLeft < TimeSpan(0)) {
        EventStarter::StopEventCooldown(event);
        look.isPaused = false;
    }
    openButton->ShowState(look);
    _popUp->ShowTime(look);
}

// The old one ends before the next one begins: they may be the same.
void EventModeUIHandler::End() {
    // The flag is set before anything else, so Look() below already reports the event as over.
    if (std::exchange(hasEnded, true)) return;
    EventStarter::StopEvent(event);
    const EventLook look = Look();
    openButton->ShowState(look);
    _popUp->ShowTime(look);
    // If this event ended because another took its place, one may be running already, and no
    // further one is started.
    if (kind.IsInLoop() && !events::EventModesLoop::IsAnyRunning()) events::EventModesLoop::StartNextEvent();
}

void EventModeUIHandler::OnPopUpClosed() {
    if (endsWithPopUp) End();
}

void EventModeUIHandler::OnClaimReward() {
    if (kind.progress->IsClaimedAllRewards()) progress::AchievementController::OnCompleteEvent();
    openButton->ShowState(Look());
}

bool EventModeUIHandler::Play() {
    if (!MayStart(false)) return false;
    EventStarter::StartEventCooldown(event);
    return Start(false, std::make_shared<events::EventPause>(event));
}

bool EventModeUIHandler::SkipCooldownForHard() {
    const int price = SkipCooldownPrice();
    // The order matters: gems are taken only if a round may start, and Start() runs only once they
    // are paid.
    return MayStart(true) && money::Pay({.gems = price}) && Start(true, std::make_shared<rewards::BonusAddHardMoney>(price));
}

bool EventModeUIHandler::MayStart(bool isHard) const {
    const EventLook look = Look();
    // A free start needs no pause, a paid one needs it: while paused, Play() is refused and gems
    // are accepted.
    return !look.isOver && look.mayPlay && look.isPaused == isHard;
}

// The price comes back if the round can't be reached, or if the game dies before its first tap.
bool EventModeUIHandler::Start(bool isHard, std::shared_ptr<rewards::BaseBonus> price) {
    // The callback holds the kept price. It passes it to the round once that is reached; otherwise
    // it refreshes the pop-up, if that still exists, so its buttons work again.
    const auto paid = rewards::PaidReward::Keep(std::move(price));
    if (!rounds::StartGame::PlayEvent(parameters, [popUp = _popUp, paid](bool isThere) {
            if (isThere) rounds::LocalInformation::round.paid.push_back(paid);
            else if (popUp) popUp->Refresh();
        })) return false;
    SendPlayAnalytics(isHard);
    rounds::EventModes::playerStartedPlaying(event);
    return true;
}

void EventModeUIHandler::SendPlayAnalytics(bool isHard) const {
    // The stage being played, not the last one won: with 2 done the report says stage_3. Events
    // without progress report 0.
    const int stage = kind.progress ? kind.progress->StagesDone() + 1 : 0;
    services::AnalyticsTutorial::Send(fmt::format("Event_{}_play_tutorial", kind.name), "Use",
                                      fmt::format("stage_{}_{}_boosters_{}", stage, isHard ? "Resources" : "Free",
                                                  boosters::BoostersController::ChosenForReports()));
}

}
