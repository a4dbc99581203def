#pragma once

#include <span>

#include "engine/drawing/gl/buffer.h"
#include "engine/drawing/gl/shader.h"
#include "engine/drawing/gl/texture.h"
#include "engine/maths/area.h"

namespace engine::gl {

// Shows a picture of the same size on what is bound.
class Sheet {
public:
    Sheet();
    void Draw(const Texture& picture, float opacity = 1);
    // Only some parts of it, in pixels.
    void Draw(const Texture& picture, std::span<const Area> parts, float opacity = 1);

private:
    Shader shader;
    Buffer places;
    VertexArray array;
};

}
