#pragma once

namespace engine {

// What grass, trees and animals move by: the game's time, except that the wind drops while the player only looks on. So
// most of a screen that is laid aside needn't be drawn.
class Wind {
public:
    static double Now();  // seconds, as of the last Advance
    static void Advance();  // before each picture
    static float Strength();  // 0 to 1
    static bool IsStill() { return Strength() == 0; }
    static void Reset();
};

}
