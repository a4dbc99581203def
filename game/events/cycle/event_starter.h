#pragma once

#include <optional>

#include "engine/events/event.h"
#include "game/events/cycle/event_modes_prefs.h"

namespace game::events {

// Begins, extends, pauses and ends events. All of it is worked out from what is saved, so nothing has to run for it.
class EventStarter {
public:
    using Event = shell::GameModeTypes;

    inline static engine::Event<Event> started;    // or extended
    inline static engine::Event<Event> presented;  // by a card: the map opens its pop-up

    static bool IsRunning(Event event) { return EventModesPrefs::LoadEventState(event) != GameEventState::Disabled; }
    // Anew, with nothing reached; one that runs lasts so much longer. It ends any other one of its kind, as these share
    // what the player has reached.
    static void StartEvent(Event event);
    static void StopEvent(Event event);  // what was won and not taken comes as a present
    static void StartEventCooldown(Event event);
    static void StopEventCooldown(Event event);

    // The event with stages from whose round the map is about to come back.
    static void SetCompleteEventMatch(std::optional<Event> event);
    static std::optional<Event> CompleteEventMatch();

    static engine::TimeSpan DurationLeft(Event event);  // below 0 once it is over
    static engine::TimeSpan CooldownLeft(Event event);  // the same, for the pause after a round
};

// The events that take turns, one at a time.
class EventModesLoop {
public:
    // Whether one of these kinds runs, also one that came by card.
    static bool IsAnyRunning();
    // The next one in the order; the last one ends.
    static void StartNextEvent();
    // The one that the loop has begun last.
    static shell::GameModeTypes Current();
};

// For those who remind the player of it.
struct EventsExtension {
    static engine::DateTime GetEventEndDateTime();
    static engine::DateTime GetEventCooldownEndDateTime();
    static bool IsCurrentEventDone();
};

}
