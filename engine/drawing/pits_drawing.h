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
    bool HaveChanged() const;  // since the Collect before the last one
    // Before the ground: nothing of it comes to lie over an opening, until DrawPits fills that.
    void DrawOpenings();
    void DrawPits();
    void DrawRims();
    // Again, once all that stands is drawn, where a smaller one lies over the face of a larger hole: else that would look out of
    // the pit that it swallows.
    void DrawOverFaces();
    // Those that shine through what stands in front of them, once that is drawn.
    void DrawCoveredRims();

private:
    struct Instance {
        Vec4 opening;
        Vec4 wall;  // w: its place among them; the later ones cover the earlier
        Vec4 bottom;
        Vec4 rim;  // w: how strongly it shines through
        Vec4 lip;  // w: width of the rim in radii
    };

    struct Bite {
        int pit;    // the smaller one
        Vec4 face;  // x and z, how far it reaches from there, and how high it is
    };

    void FindBites();
    void DrawRings(const gl::Shader& shader, int first, int end);

    gl::Shader cover, pit, pitOverFace, rim, coveredRim;
    std::vector<Instance> instances, instancesBefore;
    std::vector<Bite> bites;
    gl::Buffer instanceBuffer, discVertices, rimVertices;
    gl::Buffer discIndices{gl::BufferKind::Indices};
    gl::VertexArray discArray, bittenArray, rimArray;
    int discIndexCount = 0;
    int firstShining = 0, endShining = 0;  // between them lie all that shine through
};

}
