#pragma once

#include "engine/maths/vectors.h"

namespace engine {

// Of a phone that nobody touches: first what moves for the eye alone calms down, then fewer pictures are shown. The game goes
// on as ever, and a touch or a key brings all back.
class Rest {
public:
    // Once before each frame, when the player's hands are known. `seconds` have passed since the last one.
    bool SkipsPicture(double seconds);

private:
    double rested = 0;  // seconds
    int frames = 0;
    Vec2 pointer{0};
};

}
