#pragma once

#include <cstdint>

namespace game::shell {

// The variants of each timed event, by the place that they are played on. The numbers are stored: append only.
enum class ZubosEventType : std::uint8_t { Castle, Town };
enum class OddityEventType : std::uint8_t { Farm, Town, Paris, Castle, Necro };
enum class CollectingObjectsEventType : std::uint8_t { House, Candy, Park, Western, Farm2 };
enum class EnemiesHuntEventType : std::uint8_t { Military, Forest, Park, Winter, Goblins };
enum class TimeIncreasingEventType { Military, Town2, Candy, Western };

}
