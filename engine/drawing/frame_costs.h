#pragma once

#include <array>
#include <cstdint>

namespace engine {

enum class FrameStage {
    Game,       // everything but pictures
    Layout,     // sizes and places of the interface
    Choice,     // what the camera and the sun see
    Shadows,
    Ground,
    Pits,       // with their rims, and the soft spots below small things
    Things,
    Effects,    // particles, lines, what is see-through, the sky
    Interface,
};

// Where a frame's time goes. The debug view (F3) shows it, a playtest script's "costs 60" and the benchmark DrawARound print it.
//
// While somebody watches, each stage waits until the graphics card is done, so that no other is blamed for its work.
// That costs time of its own: compare the stages, and whole frames without it.
class FrameCosts {
public:
    static constexpr int stageCount = static_cast<int>(FrameStage::Interface) + 1;
    static constexpr std::array<const char*, stageCount> names{"game",   "layout", "choice",  "shadows",  "ground",
                                                               "pits",   "things", "effects", "interface"};

    struct Cost {
        double ms = 0;
        double processorMs = 0;  // of all threads together: without a graphics card, they draw
        int drawCalls = 0;
        std::int64_t triangles = 0;
    };
    using Table = std::array<Cost, stageCount>;

    // From the next frame on.
    static void Watch(bool isWatched);

    static void BeginFrame();
    static void Enter(FrameStage stage);  // ends the one before it; one can be entered more than once
    static void EndFrame();

    // Since it is watched, or since the last call: the sum, and of how many frames.
    static int Take(Table& sum);
};

}
