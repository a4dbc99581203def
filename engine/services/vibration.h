#pragma once

namespace engine {

// A tick in the hand, where the device can. A new one replaces the last.
class Vibration {
public:
    static void Pulse(int milliseconds);
};

}
