#pragma once

#include <vector>

#include "engine/drawing/gl/framebuffer.h"

namespace engine {

class Canvas;
class CanvasRenderer;

// What lies still between two things that move, kept as one picture: a window over drifting clouds costs as much as looking
// at it, not as much as painting it. There is one such sheet, for what would take most to paint.
class StillSheet {
public:
    // Neighbouring stamps of a canvas.
    struct Part {
        const Canvas* canvas;
        int first;
        int end;
        bool operator==(const Part&) const = default;
    };

    // Among what the canvases show, from the given one up.
    void Choose(const std::vector<Canvas*>& canvases, std::size_t lowest);
    // Null if all of a canvas has to be drawn. The sheet comes in place of its first part.
    const Part* PartOf(const Canvas& canvas) const;
    bool BeginsWith(const Part& part) const { return &part == parts.data(); }
    void Draw(CanvasRenderer& renderer);

private:
    std::vector<Part> parts, run;
    std::vector<Part> drawn;  // what the picture shows
    int drawnIn = 0;          // frame
    int changedIn = 0;        // the last frame in which one of the parts did
    int unusedFrames = 0;
    gl::Framebuffer picture;
};

}
