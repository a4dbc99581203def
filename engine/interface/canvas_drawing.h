#pragma once

#include "engine/interface/painter.h"

namespace engine {

class Canvas;
class Mask;
class Object;
class Rectangle;

// Fills a canvas's draw list from the objects below it, in the order of drawing.
class CanvasDrawing {
public:
    static void Build(Canvas& canvas, DrawList& list);

private:
    struct State {
        Placement warp;  // from pressed buttons above, on top of the transforms
        bool isWarped = false;
        Area visible;  // pixels
        float alpha = 1;
        bool letsInteract = true;
        bool isGrey = false;  // on a control that is off
        bool isLeaving = false;  // with a window that was switched off just now
        bool beckons = false;
        int mask = 0;
        int maskDepth = 0;

        bool Shows(const Object& object);
        void EnterGroupOf(const Object& object);
    };

    CanvasDrawing(const Canvas& canvas, DrawList& list) : canvas(canvas), painter(list) {}

    void Draw(Object& object, int index, State state);
    static Placement Place(const Rectangle& rectangle, State& state);
    void PaintGraphics(const Object& object, const Placement& placement, const State& state);
    void Enter(const Mask& mask, const Placement& placement, State& state);

    const Canvas& canvas;
    Painter painter;
};

}
