#pragma once

namespace game::boosters {

// What boosters do to the round right now. Holes, food and the round's balance look here; the boosters themselves, some
// skins and spirits switch it. Each round begins without any.
struct ActiveBoosters {
    struct {
        bool isActive = false;
        float multiplier = 2;  // rivals are so much slower
    } freeze;
    struct {
        float score = 1;   // taken at each draught
        float radius = 2;  // times the hole's scale
    } vampire;
    struct {
        bool isActive = false;
        float multiplier = 1;
    } rewardUp;
    bool isAutoplay = false;

    static void Reset() { now = {}; }
    static ActiveBoosters now;
};
inline ActiveBoosters ActiveBoosters::now;

}
