#pragma once

#include "apps/playtest/script.h"

// Lines that set up in a moment what would take a player long, or what nothing in the game leads to. They throw a Failure where
// it can't be done.
namespace playtest {

void Grow(const Line& line);          // "grow 9 0 0": the player's hole
void Meet(const Line& line);          // "meet 2 10 0", "meet 2 from 3 30": a rival comes to him
void PlayTutorial(const Line& line);  // "tutorial on", "tutorial Solo"

}
