#pragma once

#include <array>
#include <cstdint>

namespace engine {

enum class FrameStage {
    Game,       // whatever is none of these: files, sound, clocks
    Touches,    // what a tap does at once
    Physics,
    Calls,      // started, frame and late calls
    Waits,      // what went on after a wait, tweens and animators
    Scenes,     // what comes and goes at the frame's end: a whole scene, when it changes
    Layout,     // sizes and places of the interface
    Lists,      // what the interface draws, gathered anew
    Choice,     // what the camera and the sun see
    Shadows,
    Ground,
    Pits,       // with their rims, and the soft spots below small things
    Things,
    Effects,    // particles, lines, what is see-through, the sky
    Interface,
};

// Where a frame's time goes. The debug view (F3) shows it; "costs 60" and "hitches" of a playtest script and the benchmark
// DrawARound print it.
//
// While somebody watches, each stage waits until the graphics card is done, so that no other is blamed for its work.
// That costs time of its own: compare the stages, and whole frames without it. The game's own thread needs no such waits.
class FrameCosts {
public:
    static constexpr int stageCount = static_cast<int>(FrameStage::Interface) + 1;
    static constexpr std::array<const char*, stageCount> names{"game",   "touches", "physics", "calls",   "waits",
                                                               "scenes", "layout",  "lists",   "choice",  "shadows",
                                                               "ground", "pits",    "things",  "effects", "interface"};

    struct Cost {
        double ms = 0;
        double processorMs = 0;  // of all threads together: without a graphics card, they draw
        double ownMs = 0;        // of the game's thread alone: what a frame has to wait for, however busy the machine is
        int drawCalls = 0;
        std::int64_t triangles = 0;
    };
    using Table = std::array<Cost, stageCount>;

    // From the next frame on.
    static void Watch(bool isWatched);
    static void WatchOwnTime();  // only `ownMs` is right then

    static void BeginFrame();
    static void Enter(FrameStage stage);  // ends the one before it; one can be entered more than once
    static void EndFrame();

    // Since it is watched, or since the last call: the sum, and of how many frames.
    static int Take(Table& sum);
};

}
