#pragma once

#include "engine/flow/routine.h"

namespace game::modes {

// A rival out of sight grows as many levels ahead of the player, and comes for him. If all are in sight, nobody does. She wears
// the giant suit that players get for a film, and one sees it. It bursts when she gives up: whoever got away can bite back.
// What the player's own suit has brought him counts for nothing here: until his points have caught up with it, nobody is lifted
// above him.
void SendHunter(int levelsAhead);

// So that nobody is safe: every so many seconds a rival grows as many levels ahead of the player, and comes for him. It is
// one that he can outgrow again. On easier levels fewer come, and the mode may want more or none (`pursuit`), unless he
// stands still. Never ends by itself.
engine::Routine SendHunters(float seconds, int levelsAhead);

}
