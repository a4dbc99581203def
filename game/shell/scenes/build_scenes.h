#pragma once

#include "engine/data/kinds.h"

namespace game::shell {

// Scenes by build index, as data/scenes.xml lists them. Stored levels know them by it: never change one.
enum class BuildScenes : unsigned char {
    Loading = 0,
    Start = 1,
    Map = 2,
    StartUp = 3,
    Roulette = 4,
    Farm = 5,
    Town = 6,
    Military = 7,
    House = 8,
    City = 9,
    Forest = 10,
    Candy = 11,
    Comics = 12,
    Park = 13,
    Paris = 14,
    Western = 15,
    Winter = 16,
    Castle = 17,
    Goblins = 18,
    Necro = 19,
    Farm_1 = 20,
    Town_1 = 21,
    City_1 = 22,
    CastleZubos = 23,
    TownZubos = 24,
    CandyZubos = 25,
};

engine::EnumNames<BuildScenes> NamesOf(BuildScenes);

}
