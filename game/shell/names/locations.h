#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

namespace game::shell {

// The maps. Their names are also preference keys and words of the remote configuration: append only.
enum class Locations : std::uint8_t {
    Town = 0,
    Farm = 1,
    Military = 2,
    House = 3,
    City = 4,
    Forest = 5,
    Candy = 6,
    Soon = 7,
    Park = 8,
    All = 9,
    Paris = 10,
    Western = 11,
    Winter = 12,
    Castle = 13,
    Goblins = 14,
    Necro = 15,
    Farm2 = 16,
    Town2 = 17,
    City2 = 18,
    Tutorial = 19,
    Dino = 20,
    Military2 = 21,
    Forest2 = 22,
    House2 = 23,
    Apocalypse = 24,
    Candy2 = 25,
    ELVES = 26,
    Dungeon = 27,
};

engine::EnumNames<Locations> NamesOf(Locations);

}
