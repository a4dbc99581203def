#pragma once

#include "engine/flow/routine.h"

namespace game::shell {

// How the mascot eats, on all covers alike, so that the old cover and the new one look like one. It chews, a bite every half
// second, and something falls into its mouth with each. Before a scene changes, or begins anew, it swallows: its mouth is empty and
// shut, and for a moment nothing moves on the cover. What takes longer than a frame is done then, and nobody sees it.
class Meal {
public:
    static double Now();    // seconds that it has chewed; they stand while it swallows
    static float Closed();  // its mouth, from 0 to 1; further for what it swallows

    // As its cover begins to close, so that it has finished when what comes next is likely to be ready. `isUnseen`: nobody sees
    // yet where it is in its bite.
    static void Begin(bool isUnseen);
    static engine::Routine Swallow();  // until it does. Then comes what takes long, and after that:
    static void ChewOn();              // in a few frames, as what is new has yet to be drawn for the first time
    static bool IsSwallowing();

    // Whether something falls into its mouth between these two moments.
    static bool Serves(double start, double end);
};

}
