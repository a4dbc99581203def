#pragma once

#include <vector>

#include "engine/interface/canvas.h"

namespace engine {

class Graphic;

// All canvases, as the frame sees them.
class Interface {
public:
    static void Register();  // the component classes of this room
    static void BeginFrame();  // fits the canvases to the screen
    static void Layout();      // once a frame, after the late calls
    static void Draw();        // on what is bound: cameras' canvases first, then the overlays
    static void Reset();

    // Everything below `object` gets its valid place at once.
    static void RebuildNow(Object& object);

    // From the lowest to the highest.
    static const std::vector<Canvas*>& Canvases();

    // The topmost thing that takes touches at a point of the screen, in pixels from the lower left; or null.
    static Graphic* TopmostAt(Vec2 pixels);

private:
    friend class Canvas;

    struct State {
        std::vector<Canvas*> canvases;
        bool isSorted = true;
        int screenWidth = 0;
        int screenHeight = 0;
    };
    static State state;
};

}
