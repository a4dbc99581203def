/*
 * Sets blending, depth and culling, limits drawing to a rectangle and issues instanced draw calls.
 * Both drawing functions bind their vertex array, but the shader, framebuffer and state have to be
 * set before. They add to one shared tally, which nothing here resets.
 */
#include "engine/drawing/gl/draw.h"

namespace engine::gl {

namespace {

DrawCounts drawn;

void Count(int triangles) {
    ++drawn.calls;
    drawn.triangles += triangles;
}

}

void SetState(const DrawState& state) {
    if (state.blend == Blend::None) {
        glDisable(GL_BLEND);
    } else {
        glEnable(GL_BLEND);
        // Multiplies the colours and keeps the alpha that is already there.
        if (state.blend == Blend::Multiply) glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE);
        else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
    if (state.depth == DepthUse::None) glDisable(GL_DEPTH_TEST);
    else glEnable(GL_DEPTH_TEST);
    // Write uses GL_ALWAYS instead of switching the test off, because GL writes no depth while the
    // test is disabled.
    glDepthFunc(state.depth == DepthUse::Write           ? GL_ALWAYS
                : state.depth == DepthUse::FirstAndWrite ? GL_LESS
                : state.depth == DepthUse::Behind        ? GL_GREATER
                                                         : GL_LEQUAL);
    glDepthMask(state.depth != DepthUse::Test && state.depth != DepthUse::Behind);
    glColorMask(state.hasColor, state.hasColor, state.hasColor, state.hasColor);
    if (state.faces == Faces::Both) {
        glDisable(GL_CULL_FACE);
    } else {
        glEnable(GL_CULL_FACE);
        glFrontFace(GL_CW);
        glCullFace(GL_BACK);
    }
}

Cut::Cut(const Area& part) {
    const glm::ivec2 start(part.min), size(part.Size());
    glEnable(GL_SCISSOR_TEST);
    glScissor(start.x, start.y, size.x, size.y);
}

// Doesn't go back to an earlier rectangle, so one Cut must not live inside another.
Cut::~Cut() { glDisable(GL_SCISSOR_TEST); }

void DrawTriangles(VertexArray& array, int first, int count, int instances) {
    array.Bind();
    // GL wants the offset in bytes: index 6 starts at byte 24.
    const auto* start = reinterpret_cast<const void*>(first * sizeof(std::uint32_t));
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, start, instances);
    Count(count / 3 * instances);
}

void DrawStrip(VertexArray& array, int count, int instances) {
    array.Bind();
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, count, instances);
    Count((count - 2) * instances);
}

const DrawCounts& Drawn() { return drawn; }

}
