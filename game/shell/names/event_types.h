#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

namespace game::shell {

// The variants of each timed event, by the place that they are played on. The numbers are stored: append only.
enum class ZubosEventType : std::uint8_t { Castle, Town };
inline engine::EnumNames<ZubosEventType> NamesOf(ZubosEventType) {
    return {{"Castle", ZubosEventType::Castle}, {"Town", ZubosEventType::Town}};
}
enum class OddityEventType : std::uint8_t { Farm, Town, Paris, Castle, Necro };
inline engine::EnumNames<OddityEventType> NamesOf(OddityEventType) {
    using enum OddityEventType;
    return {{"Farm", Farm}, {"Town", Town}, {"Paris", Paris}, {"Castle", Castle}, {"Necro", Necro}};
}
enum class CollectingObjectsEventType : std::uint8_t { House, Candy, Park, Western, Farm2 };
enum class EnemiesHuntEventType : std::uint8_t { Military, Forest, Park, Winter, Goblins };
enum class TimeIncreasingEventType { Military, Town2, Candy, Western };

}
