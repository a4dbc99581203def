/*
 * Numbers the modes of a round in one byte and declares the lookup of their names.
 */
#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

namespace game::modes {

// What a round can be played as. The numbers are stored with levels and preferences: never change one.
enum class GameModeTypes : std::uint8_t {
    // Events sit in blocks that start at multiples of ten, and tutorials start at 100, so a new
    // variant can take a free number in its block without moving others. Values must fit into 0 to
    // 255.
    Classic = 0,
    DeathMatch = 1,
    BattleRoyale = 2,
    Elimination = 3,
    Solo = 4,
    Unlimited = 5,
    MultiplayerDeathmatch = 6,
    MultiplayerPvp = 7,
    PvP = 8,
    PvPUnlimited = 9,
    EventZubosCastle = 10,
    EventZubosTown = 11,
    EventOddityFarm = 20,
    EventOddityTown = 21,
    EventOddityParis = 22,
    EventOddityCastle = 23,
    EventOddityNecro = 24,
    EventCollectingObjectsHouse = 30,
    EventCollectingObjectsCandy = 31,
    EventCollectingObjectsPark = 32,
    EventCollectingObjectsWestern = 33,
    EventCollectingObjectsFarm2 = 34,
    EventEnemiesHuntMilitary = 40,
    EventEnemiesHuntForest = 41,
    EventEnemiesHuntPark = 42,
    EventEnemiesHuntWinter = 43,
    EventEnemiesHuntGoblins = 44,
    EventVIPCastle = 50,
    EventVIPTown = 51,
    EventTimeIncreasingMilitary = 60,
    EventTimeIncreasingTown2 = 61,
    EventTimeIncreasingCandy = 62,
    EventTimeIncreasingWestern = 63,
    TutorialDeathMatch = 100,
    TutorialBattleRoyale = 101,
    TutorialSolo = 102,
    TutorialUnlimited = 103,
    TutorialPvP = 104,
    Empty = 254,
};

// Stands in the enum's own namespace, so that a call with a GameModeTypes value finds it from
// anywhere.
engine::EnumNames<GameModeTypes> NamesOf(GameModeTypes);

}
