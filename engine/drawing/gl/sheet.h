#pragma once

#include "engine/drawing/gl/buffer.h"
#include "engine/drawing/gl/shader.h"
#include "engine/drawing/gl/texture.h"

namespace engine::gl {

// Shows a picture of the same size on all of what is bound.
class Sheet {
public:
    Sheet();
    void Draw(const Texture& picture, float opacity = 1);

private:
    Shader shader;
    VertexArray nothing;
};

}
