/*
 * Builds framebuffers and brings their content into textures or memory. With one sample, the
 * target draws straight into the texture; with several, it draws into renderbuffers, and Finish
 * has to run before the texture shows the result. The functions work through GL's current binding
 * and don't put the earlier one back.
 */
#include "engine/drawing/gl/framebuffer.h"

namespace engine::gl {

namespace {

// Leaves the new framebuffer bound, because the attaching calls that follow act on the bound one.
GLuint MakeFramebuffer() {
    GLuint id = 0;
    glGenFramebuffers(1, &id);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    return id;
}

GLuint AttachRenderbuffer(GLenum attachment, GLenum format, int width, int height, int samples) {
    GLuint id = 0;
    glGenRenderbuffers(1, &id);
    glBindRenderbuffer(GL_RENDERBUFFER, id);
    if (samples > 1) glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    else glRenderbufferStorage(GL_RENDERBUFFER, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, id);
    return id;
}

}

Framebuffer::Framebuffer(int width, int height, int samples) : texture(width, height, PixelFormat::Color) {
    target = Name<DeleteFramebuffer>(MakeFramebuffer());
    depth = Name<DeleteRenderbuffer>(
        AttachRenderbuffer(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, width, height, samples));
    if (samples > 1) {
        // Has the same format as the texture, which GL ES demands when samples are mixed by a
        // blit.
        samplesColor = Name<DeleteRenderbuffer>(AttachRenderbuffer(GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height, samples));
        resolved = Name<DeleteFramebuffer>(MakeFramebuffer());
    }
    // Goes to the framebuffer made last: `resolved` with several samples, otherwise `target`. The
    // depth therefore has to be attached before `resolved` is made.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Id(), 0);
}

Framebuffer Framebuffer::OfColor(int width, int height) {
    Framebuffer made;
    made.texture = Texture(width, height, PixelFormat::Color);
    made.target = Name<DeleteFramebuffer>(MakeFramebuffer());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, made.texture.Id(), 0);
    return made;
}

Framebuffer Framebuffer::OfDepth(int size) {
    Framebuffer made;
    made.texture = Texture(size, size, PixelFormat::Depth);
    made.target = Name<DeleteFramebuffer>(MakeFramebuffer());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, made.texture.Id(), 0);
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);
    return made;
}

void Framebuffer::KeepResultOnly() {
    // Move assignment swaps, so the temporary takes the old name and deletes it when the statement
    // ends.
    target = {};
    resolved = {};
    depth = {};
    samplesColor = {};
}

void Framebuffer::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    // The viewport isn't part of a framebuffer, so it has to be set along with each binding.
    glViewport(0, 0, Width(), Height());
}

void Framebuffer::CopyDepthTo(const Framebuffer& other, glm::ivec2 low, glm::ivec2 high) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.target);
    glBlitFramebuffer(low.x, low.y, high.x, high.y, low.x, low.y, high.x, high.y, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

// With one sample there is nothing to mix. Otherwise reading and drawing stay bound to different
// framebuffers, so call Bind before drawing into the target again.
void Framebuffer::Finish() const {
    if (!resolved) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved);
    glBlitFramebuffer(0, 0, Width(), Height(), 0, 0, Width(), Height(), GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Pixels Framebuffer::Read() const {
    Finish();
    // glReadPixels can't read a framebuffer with several samples, so the mixed one is read if
    // there is one.
    glBindFramebuffer(GL_FRAMEBUFFER, resolved ? resolved : target);
    return ReadPixels(Width(), Height());
}

Pixels ReadPixels(int width, int height) {
    Pixels picture(width, height);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.bytes.data());
    return picture;
}

}
