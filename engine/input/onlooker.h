#pragma once

namespace engine {

// The player hasn't touched anything for a while, and nothing that matters moves: what moves for the eye alone calms down.
// A touch brings all back at once.
class Onlooker {
public:
    inline static bool isThere = false;  // who runs the frames tells
    // Set in each frame that shows something to be watched to its end, such as a film: he is no onlooker then.
    inline static bool isWatching = false;

    // From 1 down to 0 within some seconds: the pace of wind and clouds.
    static float Pace();
    // Now and then is a lively moment, in which all that rests between two rounds begins another: a button breathes, an eye
    // winks. They do so together, as a picture in which two things move costs little more than one.
    static bool IsLively();

    // Seconds since the start, as of this frame. They go on in a paused game, too, while the clocks of `Time` stand.
    static double Now();

    static void Advance(double seconds);  // once a frame
    static void Reset();
};

// What goes round and round for the eye alone. While somebody only looks on, it ends its round and rests until the next lively
// moment; what takes too long for that slows down until it stands.
class OrnamentalRounds {
public:
    // How far it goes in that time, if a round takes `length` and `at` has passed since the first began.
    double Step(double seconds, double at, double length);
    bool AreResting() const { return isResting; }

private:
    bool isResting = false;
};

}
