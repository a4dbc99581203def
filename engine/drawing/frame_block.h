#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/drawing/gl/shader.h"

namespace engine {

inline constexpr int mostOpenings = 20;

// What every shader knows of the picture that is being drawn: the twin of the block "Frame" in world_shaders.h.
struct FrameBlock {
    static constexpr int slot = 0;

    Mat4 viewProjection{1};
    Mat4 toShadow{1};
    Vec4 eye{0};    // w: 1 / width of the picture
    Vec4 toSun{0};  // w: strength of the shadows
    Vec4 sunLight{0};
    Vec4 skyLight{0};  // w: seconds of game time
    Vec4 groundLight{0};  // w: how much the ground's grain shows
    Vec4 skyTop{0};
    Vec4 horizon{0};
    Vec4 fog{0};    // start, 1 / length, most, 1 / height of the picture
    Vec4 grade{0};  // exposure, saturation, how far shadows are looked up above a surface, size of a shadow texel
    Vec4 surroundings{0};  // half the sides of the rectangle where they begin, how far they are lost in haze, how bright lamps are
    Vec4 openings[mostOpenings]{};  // x, z, radius, depth of the pit
    glm::ivec4 counts{0};           // openings
};

std::string JoinTexts(std::initializer_list<std::string_view> parts);
// Puts the block, the developing and the options, such as "#define GROUND\n", before the texts.
gl::Shader MakeFrameShader(const char* name, std::string_view options, std::string_view vertex, std::string_view fragment);

}
