/*
 * Makes textures and fills them, whole or in part. The constructor and Write share LayoutOf, so
 * both expect the same arrangement of pixels for a format. Except for Bind, which chooses a unit,
 * the functions replace what is bound to the active one.
 */
#include "engine/drawing/gl/texture.h"

namespace engine::gl {

namespace {

struct Layout {
    GLint internal;
    GLenum format;
    GLenum type;
};

Layout LayoutOf(PixelFormat format) {
    switch (format) {
        case PixelFormat::Grey: return {GL_R8, GL_RED, GL_UNSIGNED_BYTE};
        case PixelFormat::Color: return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE};
        case PixelFormat::Depth: return {GL_DEPTH_COMPONENT16, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT};
        case PixelFormat::Numbers: return {GL_RGBA32UI, GL_RGBA_INTEGER, GL_UNSIGNED_INT};
    }
    return {};
}

}

Texture::Texture(int width, int height, PixelFormat format, const void* pixels)
    : width(width), height(height), format(format) {
    GLuint id = 0;
    glGenTextures(1, &id);
    texture = Name<DeleteTexture>(id);
    glBindTexture(GL_TEXTURE_2D, id);
    // Rows follow each other without padding. With GL's default of 4, a grey picture 5 pixels wide
    // would be read as 8 bytes a row.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const Layout layout = LayoutOf(format);
    // Without pixels this only reserves memory, and the content is undefined until something is
    // written or drawn.
    glTexImage2D(GL_TEXTURE_2D, 0, layout.internal, width, height, 0, layout.format, layout.type, pixels);
    // GL can't filter whole numbers. The filter has to be set in either case, as the default
    // expects mipmaps, and without them the texture would be incomplete.
    const GLint filter = format == PixelFormat::Numbers ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (format == PixelFormat::Depth) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    }
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture);
}

void Texture::Write(int x, int y, int partWidth, int partHeight, const void* pixels) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const Layout layout = LayoutOf(format);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, partWidth, partHeight, layout.format, layout.type, pixels);
}

// The mipmaps are made from the pixels present now; after a later Write they are out of date until
// this is called again.
void Texture::Repeat() {
    glBindTexture(GL_TEXTURE_2D, texture);
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_REPEAT);
}

}
