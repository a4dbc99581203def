#pragma once

namespace engine {

class Tracked;

// The tweens that run, as the frame and the objects see them.
class Tweens {
public:
    static void Advance();
    static void Forget(const Tracked& target);  // ends its tweens silently
    static void Reset();
};

}
