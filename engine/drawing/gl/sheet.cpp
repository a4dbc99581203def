#include "engine/drawing/gl/sheet.h"

#include "engine/drawing/gl/draw.h"

namespace engine::gl {

namespace {

constexpr int unit = 1;

constexpr const char* vertexText = R"(
out vec2 place;
void main() {
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
)";
constexpr const char* fragmentText = R"(
in vec2 place;
uniform sampler2D picture;
uniform float opacity;
out vec4 result;
void main() { result = texture(picture, place) * opacity; }
)";

}

Sheet::Sheet() : shader("sheet", vertexText, fragmentText) {
    shader.Use();
    shader.Set("picture", unit);
}

void Sheet::Draw(const Texture& picture, float opacity) {
    shader.Use();
    shader.Set("opacity", opacity);
    picture.Bind(unit);
    DrawStrip(nothing, 4);
}

}
