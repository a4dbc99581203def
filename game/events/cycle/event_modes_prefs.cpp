/*
 * Reads and writes the saved state of events, one set of preferences per mode. Each key is built
 * from what is stored, the key of the kind and the number of the variant, so variants of a kind
 * have separate clocks although they share their progress. Loading repairs what it finds: unknown
 * states, future moments and negative values are replaced by ones that callers can calculate with.
 */
#include "game/events/cycle/event_modes_prefs.h"

#include <algorithm>

#include "engine/storage/preferences.h"
#include "game/events/cycle/event_kinds.h"
#include "game/shell/run/saved_moment.h"
#include "utilities/types/date_time_extension.h"

namespace game::events {

using engine::Calendar;
using engine::DateTime;
using engine::Preferences;
using engine::TimeSpan;
using shell::GameModeTypes;

namespace {

constexpr const char* loopPosition = "EventCurrentLoopPosition";

std::string KeyOf(const char* what, GameModeTypes event) {
    const EventKind& kind = EventKind::Of(event);
    // For the second variant of a kind whose key is K, "EventState" gives "EventState_K_1". A mode
    // that is no event throws in EventKind::Of.
    return fmt::format("{}_{}_{}", what, kind.key, kind.VariantOf(event));
}

DateTime LoadMoment(const char* what, GameModeTypes event) {
    // The string is kept in a variable because saved is built from its c_str() and is used again
    // further down.
    const std::string key = KeyOf(what, event);
    const shell::SavedMoment saved{key.c_str(), true};
    // A missing moment becomes the latest possible one, so it falls into the same branch as a
    // moment in the future.
    const DateTime now = Calendar::now(), moment = saved.Get().value_or(DateTime::max());
    if (moment <= now) return moment;
    // Loading writes here. Without it each call would answer with a new now, and the time that has
    // passed since would stay at zero for good.
    saved.Set(now);
    return now;
}

void SaveMoment(const char* what, GameModeTypes event, DateTime moment) {
    const std::string key = KeyOf(what, event);
    shell::SavedMoment{key.c_str(), true}.Set(moment);
}

}

GameEventState EventModesPrefs::LoadEventState(Event event) {
    const int state = Preferences::GetInt(KeyOf("EventState", event));
    // A missing or foreign number, such as 3, counts as Disabled, so the cast only sees values
    // that the enum has.
    return state == 1 || state == 2 ? static_cast<GameEventState>(state) : GameEventState::Disabled;
}
void EventModesPrefs::SaveEventState(Event event, GameEventState state) {
    Preferences::SetInt(KeyOf("EventState", event), static_cast<int>(state));
}

DateTime EventModesPrefs::LoadEventStartTime(Event event) { return LoadMoment("EventStartTime", event); }
void EventModesPrefs::SaveEventStartTime(Event event, DateTime moment) { SaveMoment("EventStartTime", event, moment); }
DateTime EventModesPrefs::LoadEventCooldownTime(Event event) { return LoadMoment("EventCooldownTime", event); }
void EventModesPrefs::SaveEventCooldownTime(Event event, DateTime moment) { SaveMoment("EventCooldownTime", event, moment); }

TimeSpan EventModesPrefs::LoadBonusTime(Event event) {
    TimeSpan span{};
    utilities::types::TryConvertToTimeSpan(Preferences::GetString(KeyOf("EventBonusTime", event)), span);
    // A negative bonus would shorten the event, so it is read as none.
    return std::max(span, TimeSpan(0));
}
void EventModesPrefs::SaveBonusTime(Event event, TimeSpan span) {
    Preferences::SetString(KeyOf("EventBonusTime", event), utilities::types::ToXMLString(span));
}

bool EventModesPrefs::HasLoopPosition() { return Preferences::Has(loopPosition); }
// A negative position becomes 0. StartNextEvent adds 1 to this number, and -5 would otherwise be
// saved as -4.
int EventModesPrefs::LoadLoopPosition() { return std::max(Preferences::GetInt(loopPosition), 0); }
void EventModesPrefs::SaveLoopPosition(int position) { Preferences::SetInt(loopPosition, position); }

}
