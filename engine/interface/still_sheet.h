#pragma once

#include <vector>

#include "engine/drawing/gl/framebuffer.h"
#include "engine/maths/patches.h"

namespace engine {

class Canvas;
class CanvasRenderer;

// What lies still, kept as one picture: a window over drifting clouds, or the plates and names around a round, cost as
// much as looking at them, not as much as painting them. There is one such sheet, for what would take most to paint.
class StillSheet {
public:
    // Among what the canvases show, from the given one up.
    void Choose(const std::vector<Canvas*>& canvases, std::size_t lowest);
    // A canvas from one of its stamps on, with the sheet in place of those that it shows.
    void Draw(const Canvas& canvas, int first, CanvasRenderer& renderer);

private:
    // Neighbouring stamps of a canvas.
    struct Part {
        const Canvas* canvas;
        int first;
        int end;
        bool operator==(const Part&) const = default;
    };
    struct Stretch {  // of stamps that all move, or all lie still
        Part part;
        bool isMoving;
        Area area;
        float pixels;
        int lastChange;
    };
    // Parts that can be drawn together, before all that moves between them: none of it lies below a later one.
    struct Run {
        std::vector<Part> parts;
        std::vector<Area> passed;  // where something moves
        float pixels = 0;
        int lastChange = 0;
    };

    void FindStretches(const Canvas& canvas);
    void Add(const Stretch& stretch);
    void EndRun();
    void FindAreas();
    void Paint(CanvasRenderer& renderer);

    std::vector<Stretch> stretches;
    Run run, best;
    std::vector<Part> known;  // the best ones, when they were last looked at closely
    int knownIn = -1;         // frame
    Area knownScreen;
    Patches areas{4};  // where they are
    bool isWorthIt = false;
    bool isPainted = false;
    int unusedFrames = 0;
    gl::Framebuffer picture;
};

}
