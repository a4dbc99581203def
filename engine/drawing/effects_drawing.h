#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/drawing/frame_block.h"
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/material.h"
#include "engine/maths/vectors.h"

namespace engine {

// Draws all particles in one call and all lines in another.
class EffectsDrawing {
public:
    EffectsDrawing();

    void Draw(const Mat4& view, int layers);

private:
    struct Sprite {
        Vec3 place;
        float size;
        float angle;
        float shape;
        float glow;
        std::uint32_t color;
        float distance;  // from the camera; the farthest are drawn first
    };
    struct RibbonVertex {
        Vec3 place;
        Vec2 pattern;
        std::uint32_t color;
        float kind;
        float glow;
    };

    // What is the same along a whole ribbon.
    struct Band {
        const Material& material;
        std::span<const Color> stripes;
        bool liesFlat;
    };

    void CollectSprites(const Mat4& view, int layers);
    void CollectRibbons(const Mat4& view, int layers);
    void CollectStrokes(const Mat4& view);  // of the debug view
    void AddSection(const Band& band, const Vec3& place, const Vec3& side, float along, const Color& color, bool isFirst);
    void DrawRibbons(gl::DepthUse depth);

    gl::Shader spriteShader, ribbonShader;
    std::vector<Sprite> sprites;
    gl::Buffer spriteBuffer;
    gl::VertexArray spriteArray;
    std::vector<RibbonVertex> ribbonVertices;
    std::vector<std::uint32_t> ribbonIndices;
    gl::Buffer ribbonBuffer, ribbonIndexBuffer{gl::BufferKind::Indices};
    gl::VertexArray ribbonArray;
};

}
