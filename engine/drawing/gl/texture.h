#pragma once

#include "engine/drawing/gl/name.h"

namespace engine::gl {

enum class PixelFormat { Grey, Color, Depth, Numbers };  // 1 byte, 4 bytes, 16 bits, 4 whole numbers of 32 bits

// Pixels on the graphics card; rows run from the bottom up.
class Texture {
public:
    Texture() = default;
    // Colour and grey are filtered between pixels. Depth compares, for shadows, and filters the result. Numbers are read
    // as they are.
    Texture(int width, int height, PixelFormat format, const void* pixels = nullptr);

    explicit operator bool() const { return texture != 0; }
    int Width() const { return width; }
    int Height() const { return height; }
    GLuint Id() const { return texture; }

    void Bind(int unit) const;
    void Write(int x, int y, int partWidth, int partHeight, const void* pixels);
    // For patterns: it goes on past its edges, and where it is small in the picture it blurs instead of flickering.
    void Repeat();

private:
    static void DeleteTexture(GLuint value) { glDeleteTextures(1, &value); }

    Name<DeleteTexture> texture;
    int width = 0;
    int height = 0;
    PixelFormat format = PixelFormat::Color;
};

}
