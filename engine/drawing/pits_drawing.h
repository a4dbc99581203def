#pragma once

#include <span>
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
    // Holes whose faces a smaller one lies on: x and z, and how far a face reaches from there. Drawn before DrawCovering, such
    // a face doesn't look out of the pit that it swallows.
    std::span<const Vec3> CoveredFaces() const { return coveredFaces; }
    void DrawCovering();
    // Those that shine through what stands in front of them, once that is drawn.
    void DrawCoveredRims();

private:
    struct Instance {
        Vec4 opening;
        Vec4 wall;  // w: its place among them; the later ones cover the earlier
        Vec4 bottom;  // w: its layer
        Vec4 rim;  // w: how strongly it shines through
        Vec4 lip;  // w: width of the rim in radii
    };

    void FindCovered();
    void DrawDiscs(int first, int end);
    void DrawRings(const gl::Shader& shader, int first, int end);

    gl::Shader cover, pit, rim, coveredRim;
    std::vector<Instance> instances, instancesBefore;
    std::vector<Vec3> coveredFaces;
    std::vector<bool> isCovered, isCovering;  // its face by another pit; another's face
    gl::Buffer instanceBuffer, discVertices, rimVertices;
    gl::Buffer discIndices{gl::BufferKind::Indices};
    gl::VertexArray discArray, rimArray;
    int discIndexCount = 0;
    int firstShining = 0, endShining = 0;  // between them lie all that shine through
};

}
