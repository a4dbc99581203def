#pragma once

#include "engine/time/date_time.h"
#include "game/shell/names/mode_types.h"

namespace game::events {

enum class GameEventState { Disabled = 0, Enabled = 1, Cooldown = 2 };  // the numbers are stored

// What is saved of every event: whether it runs, since when, since when it pauses, and by how much cards have extended it.
// A moment that was never saved, can't be read or lies ahead, as the clock was set back, is now.
struct EventModesPrefs {
    using Event = shell::GameModeTypes;

    static GameEventState LoadEventState(Event event);
    static void SaveEventState(Event event, GameEventState state);
    static engine::DateTime LoadEventStartTime(Event event);
    static void SaveEventStartTime(Event event, engine::DateTime moment);
    static engine::DateTime LoadEventCooldownTime(Event event);
    static void SaveEventCooldownTime(Event event, engine::DateTime moment);
    static engine::TimeSpan LoadBonusTime(Event event);
    static void SaveBonusTime(Event event, engine::TimeSpan span);

    // Where the loop stands. What is saved may be past its end, which is the beginning.
    static bool HasLoopPosition();
    static int LoadLoopPosition();
    static void SaveLoopPosition(int position);
};

}
