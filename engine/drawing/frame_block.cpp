/*
 * Puts the shared texts before a shader's own and ties its block "Frame" to the slot of
 * FrameBlock, so that shaders made here read the same data.
 */
#include "engine/drawing/frame_block.h"

#include <fmt/format.h>

#include "engine/drawing/surroundings.h"
#include "engine/drawing/world_shaders.h"

namespace engine {

std::string JoinTexts(std::initializer_list<std::string_view> parts) {
    std::string text;
    for (const std::string_view part : parts) text += part;
    return text;
}

gl::Shader MakeFrameShader(const char* name, std::string_view options, std::string_view vertex, std::string_view fragment) {
    // The defines and options come first because a preprocessor only knows what stands above. Two
    // decimals keep the number a float in GLSL, where a bare 1 would be an integer.
    const std::string shared = fmt::format("#define MOST_OPENINGS {}\n#define SURROUNDINGS_BEGIN {:.2f}\n{}{}{}", mostOpenings,
                                           Surroundings::softness, options, shaders::frame, shaders::develop);
    gl::Shader shader(name, JoinTexts({shared, vertex}), JoinTexts({shared, shaders::fragmentDevelop, fragment}));
    shader.BindBlock("Frame", FrameBlock::slot);
    return shader;
}

}
