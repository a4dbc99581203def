#pragma once

#include <cstdint>

#include "engine/drawing/frame_block.h"
#include "engine/drawing/frustum.h"
#include "engine/drawing/gl/framebuffer.h"
#include "engine/drawing/gl/sheet.h"

namespace engine {

// While time stands still, as behind a pause, every frame shows the same world. Then it is drawn once more, into a picture
// that takes its place until something moves.
class StillWorld {
public:
    // Whether the picture shows what this frame would. `frame`: as far as it is known before shadows.
    bool Shows(const FrameBlock& frame, const Frustum& view);
    void Draw();

    // Whether to take the picture now: between these two, what is drawn lands in it.
    bool IsDue() const;
    void Begin(int width, int height);
    void End();

private:
    static bool AnythingFlies();

    FrameBlock last;
    std::int64_t lastChanges = -1;
    int sameFrames = 0;
    gl::Framebuffer canvas;
    gl::Texture picture;
    gl::Sheet sheet;
};

}
