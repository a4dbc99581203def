/*
 * Moves events between disabled, enabled and cooldown, and works out the time left from saved
 * moments, without a timer. StartEvent either extends an event that runs or begins it anew;
 * StopEvent ends it and hands over unclaimed rewards. Events with stages share progress within
 * their kind, so the others have to be stopped, and their rewards collected, before that progress
 * is reset. EventModesLoop walks through the configured order on top of this, with the saved
 * position as its only state.
 */
#include "game/events/cycle/event_starter.h"

#include "engine/application/shared_state.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/rounds/event_parameters.h"
#include "game/modes/golden_fever.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/rules/event_modes.h"

namespace game::events {

using engine::Calendar;
using engine::DateTime;
using engine::TimeSpan;
using rounds::EventModesContainer;
using shell::GameModeTypes;

namespace {

engine::SharedState<std::optional<GameModeTypes>> completeEventMatch;

const rounds::BaseEventModeParameters& ParametersOf(GameModeTypes event) {
    const rounds::BaseEventModeParameters* const parameters = EventModesContainer::GetParameters(event);
    // Durations and rewards can't be guessed, so an event without parameters stops the call here.
    if (!parameters) throw std::runtime_error("An event has no file in data/resources/events");
    return *parameters;
}

// Stages that were won and not taken yet would be forgotten with the event.
void HandOutRewards(GameModeTypes event) {
    const auto* const parameters = dynamic_cast<const StagedEventParameters*>(&ParametersOf(event));
    // Parameters without stages end it here, before progress is dereferenced, which is null for
    // golden fever.
    if (!parameters) return;
    const EventProgress& progress = *EventKind::Of(event).progress;
    rewards::Bonuses waiting;
    // Only stages that were won count. With two won and the first one claimed, just the reward of
    // stage 1 is added, and the gift is left out because the third stage is missing.
    for (int stage = 0; stage < progress.StagesDone(); ++stage) {
        if (progress.IsClaimed(stage)) continue;
        waiting.push_back(parameters->stages[stage].reward);
        parameters->ConfigureBonus(*waiting.back());
    }
    if (progress.IsCompleted() && !progress.IsGiftClaimed()) waiting.push_back(parameters->gift);
    rewards::PaidReward::HandOver(std::move(waiting));
}

const std::vector<GameModeTypes>& Order() { return EventModesContainer::LoadFromResources().order; }

}

void EventStarter::StartEvent(Event event) {
    const EventKind& kind = EventKind::Of(event);
    // A card that is given at the game's start finds it as the last visit to the map has left it.
    if (DurationLeft(event) < TimeSpan(0)) StopEvent(event);
    if (IsRunning(event)) {
        // Each card adds one full duration: a 2 hour event with one earlier extension has a bonus
        // of 2 hours and now gets 4, so it lasts 6 in all. Start, progress and a cooldown stay as
        // they are.
        EventModesPrefs::SaveBonusTime(event, EventModesPrefs::LoadBonusTime(event) + ParametersOf(event).durationTime.Time());
        return started(event);
    }
    if (kind.IsInLoop()) {
        // Has to come before Reset, as StopEvent reads the shared progress to find unclaimed
        // rewards. Variants that don't run are passed over.
        for (const GameModeTypes other : kind.Events()) StopEvent(other);
        kind.progress->Reset();
    } else {
        // Without stages there is only the count of games to clear, kept per variant. Other
        // variants aren't stopped, so they may run side by side.
        modes::ZubosEventPrefs::SaveGamesCount(kind.VariantOf(event), 0);
    }
    EventModesPrefs::SaveEventState(event, GameEventState::Enabled);
    EventModesPrefs::SaveEventStartTime(event, Calendar::now());
    started(event);
}

void EventStarter::StopEvent(Event event) {
    // This also keeps rewards from being given twice: they aren't marked as claimed here, so only
    // the disabled state tells a second call that they were handed over.
    if (!IsRunning(event)) return;
    EventModesPrefs::SaveEventState(event, GameEventState::Disabled);
    // A new start doesn't clear the bonus, so it must be gone by the time the event ends.
    EventModesPrefs::SaveBonusTime(event, {});
    HandOutRewards(event);
}

void EventStarter::StartEventCooldown(Event event) {
    // The event still counts as running in its cooldown, and its start isn't moved, so the pause
    // uses up its duration.
    EventModesPrefs::SaveEventState(event, GameEventState::Cooldown);
    EventModesPrefs::SaveEventCooldownTime(event, Calendar::now());
}

// Enables the event whatever its state was, so call it only for one that is in its cooldown.
void EventStarter::StopEventCooldown(Event event) { EventModesPrefs::SaveEventState(event, GameEventState::Enabled); }

void EventStarter::SetCompleteEventMatch(std::optional<Event> event) { *completeEventMatch = event; }
std::optional<GameModeTypes> EventStarter::CompleteEventMatch() { return *completeEventMatch; }

TimeSpan EventStarter::DurationLeft(Event event) {
    // With 2 hours of duration, 2 of bonus and a start 5 hours ago, this gives -1 hour. An event
    // without a saved start begins its clock with this call, as loading stores the current moment.
    const TimeSpan whole = ParametersOf(event).durationTime.Time() + EventModesPrefs::LoadBonusTime(event);
    return whole - (Calendar::now() - EventModesPrefs::LoadEventStartTime(event));
}

TimeSpan EventStarter::CooldownLeft(Event event) {
    return ParametersOf(event).cooldownTime.Time() - (Calendar::now() - EventModesPrefs::LoadEventCooldownTime(event));
}

bool EventModesLoop::IsAnyRunning() {
    for (const EventKind& kind : EventKind::All()) {
        // Golden fever is skipped, and an event in its cooldown counts as running.
        if (kind.IsInLoop() && std::ranges::any_of(kind.Events(), &EventStarter::IsRunning)) return true;
    }
    return false;
}

GameModeTypes EventModesLoop::Current() {
    const std::size_t position = EventModesPrefs::LoadLoopPosition();
    // A position at or past the end means the first entry, which also covers an order that has
    // become shorter since the save. An empty order makes at() throw.
    return Order().at(position < Order().size() ? position : 0);
}

// The position is saved as it was counted: the length of the order stands for its beginning.
void EventModesLoop::StartNextEvent() {
    int position = 0;
    // Without a saved position the loop has never begun, so there is nothing to stop and the first
    // entry starts. A plain 0 couldn't be told from that.
    if (EventModesPrefs::HasLoopPosition()) {
        EventStarter::StopEvent(Current());
        const int last = EventModesPrefs::LoadLoopPosition();
        // With four entries, last 3 gives 4, which Current reads as the first entry. The next time
        // 4 is taken as 0 and gives 1, so no entry is skipped or repeated.
        position = (last < static_cast<int>(Order().size()) ? last : 0) + 1;
    }
    // Saved before the start, because Current reads the position back from the preferences.
    EventModesPrefs::SaveLoopPosition(position);
    EventStarter::StartEvent(Current());
}

DateTime EventsExtension::GetEventEndDateTime() {
    const GameModeTypes event = EventModesLoop::Current();
    return EventModesPrefs::LoadEventStartTime(event) + ParametersOf(event).durationTime.Time();
}

DateTime EventsExtension::GetEventCooldownEndDateTime() {
    const GameModeTypes event = EventModesLoop::Current();
    return EventModesPrefs::LoadEventCooldownTime(event) + ParametersOf(event).cooldownTime.Time();
}

// Nobody is called back for the last stage of an oddity hunt.
bool EventsExtension::IsCurrentEventDone() {
    const EventKind& kind = EventKind::Of(EventModesLoop::Current());
    // The current stage of an oddity hunt moves on when a reward is claimed, so it is above 1 once
    // the reward of the second stage was taken. The other kinds are done when all three stages are
    // won.
    return kind.variants == &shell::oddityEvents ? kind.progress->CurrentStage() > 1 : kind.progress->IsCompleted();
}

}
