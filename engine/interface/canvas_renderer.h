#pragma once

#include <vector>

#include "engine/drawing/gl/buffer.h"
#include "engine/drawing/gl/framebuffer.h"
#include "engine/drawing/gl/shader.h"
#include "engine/drawing/gl/sheet.h"
#include "engine/interface/stamp.h"

namespace engine {

class CanvasRenderer;

// One canvas's list on the graphics card. It goes there when it has changed, not each frame.
class CanvasBuffers {
public:
    void Draw(const DrawList& list, const CanvasRenderer& renderer) { Draw(list, renderer, 0, static_cast<int>(list.stamps.size())); }
    // The stamps from `first` on, up to `end`.
    void Draw(const DrawList& list, const CanvasRenderer& renderer, int first, int end);
    // What of them shows in a small part of the screen, which takes no time for the others.
    void DrawWithin(const Area& part, const DrawList& list, const CanvasRenderer& renderer, int first);

private:
    void UseMasks(const DrawList& list);
    void DrawBatch(const DrawList::Batch& batch, gl::Buffer& from, int first, int count, const CanvasRenderer& renderer);

    int version = -1, masksVersion = -1;
    gl::Buffer stamps, chosenStamps;
    gl::Buffer masks{gl::BufferKind::Uniforms};
    gl::VertexArray array;
};

// What all canvases are drawn with.
class CanvasRenderer {
public:
    CanvasRenderer();
    // Before the first of a frame's canvases.
    void Begin(Vec2 screen) const;

    void Use(bool isPlain) const { (isPlain ? plain : full).Use(); }

    gl::Sheet sheet;  // for what has been drawn as one picture already

private:
    gl::Shader plain;  // for most stamps: without pictures, masks and cuts
    gl::Shader full;
};

// Draws canvases that fade: each first by itself, then as one picture, or what its layers hide would show through.
class FadingCanvases {
public:
    void Draw(CanvasBuffers& buffers, const DrawList& list, CanvasRenderer& renderer);

private:
    gl::Framebuffer layer;
};

}
