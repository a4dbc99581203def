/*
 * Draws parts of a picture at their own places on the bound framebuffer, one instance of a
 * four-cornered strip for each part. Blending and the viewport are the caller's to set.
 */
#include "engine/drawing/gl/sheet.h"

#include "engine/drawing/gl/draw.h"

namespace engine::gl {

namespace {

constexpr int unit = 1;

// The corner number picks the low or high edge: 1 gives the right bottom corner, 2 the left top.
// In a picture 200 wide, pixel 50 lands at -0.5.
constexpr const char* vertexText = R"(
layout(location = 0) in vec4 part;
uniform sampler2D picture;
out vec2 pixel;
void main() {
    pixel = mix(part.xy, part.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    gl_Position = vec4(pixel / vec2(textureSize(picture, 0)) * 2.0 - 1.0, 0.0, 1.0);
}
)";
constexpr const char* fragmentText = R"(
in vec2 pixel;
uniform sampler2D picture;
uniform float opacity;
out vec4 result;
void main() { result = texelFetch(picture, ivec2(pixel), 0) * opacity; }
)";
}

Sheet::Sheet() : shader("sheet", vertexText, fragmentText) {
    shader.Use();
    shader.Set("picture", unit);
    // The shader reads an Area as four floats, the low corner before the high one.
    array.Attach(places, sizeof(Area), {{0, 4, GL_FLOAT, 0}}, VertexArray::Per::Instance);
}

void Sheet::Draw(const Texture& picture, float opacity) {
    const Area all{Vec2(0), Vec2(picture.Width(), picture.Height())};
    Draw(picture, std::span(&all, 1), opacity);
}

void Sheet::Draw(const Texture& picture, std::span<const Area> parts, float opacity) {
    places.Write(parts);
    shader.Use();
    shader.Set("opacity", opacity);
    picture.Bind(unit);
    DrawStrip(array, 4, static_cast<int>(parts.size()));
}

}
