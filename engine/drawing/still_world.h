#pragma once

#include <cstdint>

#include "engine/drawing/frame_block.h"
#include "engine/drawing/gl/framebuffer.h"
#include "engine/maths/area.h"
#include "engine/maths/corners.h"

namespace engine {

// What a camera has shown in its last picture. While time or the wind stands, as behind a pause or on a screen that nobody
// touches, most of the next one is the same: it has to be drawn only where something moves.
class StillWorld {
public:
    // Adds to `owed` where the camera sees something else now. `now`: as far as it is known before shadows. After
    // ModelBatches::Refresh, in each frame for which the picture is kept.
    void FindChanges(const FrameBlock& now, Vec2 size, bool havePitsChanged);
    void KeepAtOnce();  // it is drawn long before it is seen
    // Little has changed for so long that it is likely to go on like this.
    bool IsWorthKeeping() const;
    bool IsStill() const;  // nothing at all has changed for longer than anybody's eyes stay open

    gl::Framebuffer picture;  // the camera's own, or kept while most of what it shows rests
    Area owed;  // pixels of it that are out of date

private:
    Area Whole() const { return {Vec2(0), size}; }
    void Change(const Corners& box);
    void FindMoved();
    void FindFlying();

    FrameBlock frame;
    Vec2 size{0};
    std::int64_t changes = -1;
    int quietPictures = 0, stillPictures = 0;
    Area changed;
    Area flown;  // where particles were
};

}
