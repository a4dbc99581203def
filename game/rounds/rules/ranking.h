#pragma once

#include "game/rounds/holes/hole_table.h"

namespace game::rounds {

// Who leads, by whichever table the mode counts, and what follows from it: the board, and how fast rivals are. Among equals
// the one that came first is before the other.
class Ranking {
public:
    using Scores = HoleTable<int>;

    static void ResetBalance();  // at the start of every round

    // After every change of a score.
    static void ResortScores(const Scores& localScores);
    static IEatable* GetFirstPlace(const Scores& localScores);  // the mode hears of it
    static IEatable* GetSecondPlace(const Scores& localScores);  // null: the player is alone
    static int GetPlayerPlace(const Scores& localScores);  // 0 is first
    static int GetLocalPlayerPlace();                      // 1 is first, as the mode counts
};

}
