#pragma once

#include <vector>

#include "engine/drawing/frame_block.h"
#include "engine/drawing/frustum.h"
#include "engine/drawing/gl/buffer.h"

namespace engine {

// Draws what lies under the openings in the ground, and the rings around them.
class PitsDrawing {
public:
    PitsDrawing();

    // Tells the other shaders where grounds are left out.
    void Collect(const Frustum& view, FrameBlock& frame);
    // Before the ground: nothing of it comes to lie over an opening, until DrawPits fills that.
    void DrawOpenings();
    void DrawPits();
    void DrawRims();
    // Those that shine through what stands in front of them, once that is drawn.
    void DrawCoveredRims();

private:
    struct Instance {
        Vec4 opening;
        Vec4 wall;  // w: the higher, the later it is drawn
        Vec4 bottom;
        Vec4 rim;  // w: how strongly it shines through
        Vec4 lip;  // w: width of the rim in radii
    };

    gl::Shader cover, pit, rim;
    std::vector<Instance> instances;
    gl::Buffer instanceBuffer, pitVertices, rimVertices;
    gl::Buffer pitIndices{gl::BufferKind::Indices};
    gl::VertexArray pitArray, rimArray;
    int wallIndexCount = 0, bottomIndexCount = 0;  // in this order
    bool hasShine = false;
};

}
