#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/data/kinds.h"

namespace game::shell {

// A kind of timed events. It has ten numbers among the modes, from `first` on, and its variants take them in turn. They
// are called by the kind and the place that they are played on, EventOddityFarm; those without a place here by the kind
// and their number: EventOddity5 is the sixth, and needs no line of code.
struct EventTypes {
    static constexpr int variants = 10;

    std::string_view name;
    int first;
    std::array<std::string_view, variants> places;

    constexpr bool Has(int mode) const { return mode >= first && mode < first + variants; }
};

inline constexpr EventTypes zubosEvents{"EventZubos", 10, {"Castle", "Town"}};
inline constexpr EventTypes oddityEvents{"EventOddity", 20, {"Farm", "Town", "Paris", "Castle", "Necro"}};
inline constexpr EventTypes collectingObjectsEvents{"EventCollectingObjects", 30, {"House", "Candy", "Park", "Western", "Farm2"}};
inline constexpr EventTypes enemiesHuntEvents{"EventEnemiesHunt", 40, {"Military", "Forest", "Park", "Winter", "Goblins"}};
inline constexpr EventTypes timeIncreasingEvents{"EventTimeIncreasing", 60, {"Military", "Town2", "Candy", "Western"}};
inline constexpr const EventTypes* allEvents[] = {&zubosEvents, &oddityEvents, &collectingObjectsEvents, &enemiesHuntEvents, &timeIncreasingEvents};

// The variants that code and data speak of, in the order of those places. The numbers are stored: append only.
enum class ZubosEventType : std::uint8_t { Castle, Town };
enum class OddityEventType : std::uint8_t { Farm, Town, Paris, Castle, Necro };
enum class CollectingObjectsEventType : std::uint8_t { House, Candy, Park, Western, Farm2 };
enum class EnemiesHuntEventType : std::uint8_t { Military, Forest, Park, Winter, Goblins };
enum class TimeIncreasingEventType { Military, Town2, Candy, Western };

template<class Variant>
engine::EnumNames<Variant> PlacesOf(const EventTypes& events) {
    engine::EnumNames<Variant> names;
    for (const std::string_view place : events.places) {
        if (!place.empty()) names.emplace_back(place, static_cast<Variant>(names.size()));
    }
    return names;
}
inline engine::EnumNames<ZubosEventType> NamesOf(ZubosEventType) { return PlacesOf<ZubosEventType>(zubosEvents); }
inline engine::EnumNames<OddityEventType> NamesOf(OddityEventType) { return PlacesOf<OddityEventType>(oddityEvents); }

}
