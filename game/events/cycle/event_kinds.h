#pragma once

#include <array>
#include <span>
#include <string_view>

#include "game/events/event_progress.h"
#include "game/shell/names/mode_types.h"

namespace game::events {

// What is known of a kind of events, whichever variant runs. A new kind is one line in event_kinds.cpp.
struct EventKind {
    std::string_view name;  // for the analytics
    std::string_view key;   // in the names of preferences, so it stays whatever the classes are called
    const shell::EventTypes* variants;
    const EventProgress* progress;  // of the kinds with stages, which take turns; null for golden fever

    static std::span<const EventKind> All();
    static const EventKind& Of(shell::GameModeTypes event);

    int VariantOf(shell::GameModeTypes event) const { return static_cast<int>(event) - variants->first; }
    // In use or not.
    std::array<shell::GameModeTypes, shell::EventTypes::variants> Events() const;
    bool IsInLoop() const { return progress != nullptr; }
};

}
