#pragma once

#include "engine/drawing/gl/pixels.h"
#include "engine/drawing/gl/texture.h"
#include "engine/maths/vectors.h"

namespace engine::gl {

// Something to draw into instead of the window: colour and depth, colour alone for the interface, or depth alone for shadows.
class Framebuffer {
public:
    Framebuffer() = default;
    // With several samples, edges are smooth; Finish then mixes them into the texture.
    Framebuffer(int width, int height, int samples = 1);
    static Framebuffer OfColor(int width, int height);
    static Framebuffer OfDepth(int size);

    explicit operator bool() const { return target != 0; }
    GLuint Id() const { return target; }
    int Width() const { return texture.Width(); }
    int Height() const { return texture.Height(); }
    const Texture& Result() const { return texture; }
    // Nothing can be drawn into it any more; the rest of its memory is free.
    void KeepResultOnly();

    void Bind() const;
    // A part, to the same place of another one that holds depth alone.
    void CopyDepthTo(const Framebuffer& other, glm::ivec2 low, glm::ivec2 high) const;
    void Finish() const;
    Pixels Read() const;

private:
    static void DeleteFramebuffer(GLuint value) { glDeleteFramebuffers(1, &value); }
    static void DeleteRenderbuffer(GLuint value) { glDeleteRenderbuffers(1, &value); }

    Texture texture;
    Name<DeleteRenderbuffer> samplesColor;
    Name<DeleteRenderbuffer> depth;
    Name<DeleteFramebuffer> target;
    Name<DeleteFramebuffer> resolved;  // the texture's own, if the target has several samples
};

// What the bound framebuffer shows.
Pixels ReadPixels(int width, int height);

}
