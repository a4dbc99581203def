#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/gl/name.h"
#include "engine/maths/vectors.h"

namespace engine::gl {

// A vertex and a fragment shader in GLSL ES 3.00. The version line and the precision are added here.
// A mistake in the text is logged with `name` and line; the shader then draws nothing.
class Shader {
public:
    Shader() = default;
    Shader(std::string name, std::string_view vertexText, std::string_view fragmentText);

    explicit operator bool() const { return program != 0; }
    void Use() const;

    // For the shader in use. A uniform that the shader doesn't read is passed over.
    void Set(const char* uniform, int value) const;
    void Set(const char* uniform, float value) const;
    void Set(const char* uniform, Vec2 value) const;
    void Set(const char* uniform, Vec3 value) const;
    void Set(const char* uniform, Vec4 value) const;
    void Set(const char* uniform, const Mat4& value) const;

    // Connects a uniform block with the buffer that is bound to `slot`.
    void BindBlock(const char* block, int slot) const;

private:
    struct Uniform {
        std::string name;
        GLint location;
    };
    static void DeleteProgram(GLuint value) { glDeleteProgram(value); }

    GLint Find(const char* uniform) const;

    Name<DeleteProgram> program;
    std::vector<Uniform> uniforms;
};

}
