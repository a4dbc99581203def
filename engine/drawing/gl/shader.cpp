/*
 * Builds a program from two texts and sets its uniforms by name. The constructor works on a local
 * name and hands it over only after linking has succeeded, so an early return frees the unfinished
 * program and leaves the shader empty. It then lists the uniforms once, and Set searches that list
 * instead of asking the driver. Set writes to the program in use, so Use has to come first;
 * BindBlock doesn't need that.
 */
#include "engine/drawing/gl/shader.h"

#include <glm/gtc/type_ptr.hpp>

#include "engine/log/log.h"

namespace engine::gl {

namespace {

// The version has to be the very first line. Shadow samplers have no default precision in GLSL ES,
// so one is given. The last line restarts the count, so that the compiler's messages name lines of
// the caller's text.
constexpr const char* preamble =
    "#version 300 es\n"
    "precision highp float;\n"
    "precision highp int;\n"
    "precision highp sampler2DShadow;\n"
    "#line 1\n";

// Adds one stage to the program. False, and one line in the log, if the text has a mistake.
bool AddStage(GLuint program, const std::string& name, GLenum stage, std::string_view text) {
    const GLuint shader = glCreateShader(stage);
    const char* parts[] = {preamble, text.data()};
    // -1 means that the text ends with a zero; a string_view needn't, so its length is passed.
    const GLint lengths[] = {-1, static_cast<GLint>(text.size())};
    glShaderSource(shader, 2, parts, lengths);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) {
        char problem[2048] = "";
        glGetShaderInfoLog(shader, sizeof(problem), nullptr, problem);
        Log::Error("shader {}, {} stage, left out: {}", name, stage == GL_VERTEX_SHADER ? "vertex" : "fragment", problem);
    }
    glAttachShader(program, shader);
    glDeleteShader(shader);  // lives on as long as the program
    return isCompiled;
}

}

Shader::Shader(std::string name, std::string_view vertexText, std::string_view fragmentText) {
    Name<DeleteProgram> linked(glCreateProgram());
    if (!AddStage(linked, name, GL_VERTEX_SHADER, vertexText)) return;
    if (!AddStage(linked, name, GL_FRAGMENT_SHADER, fragmentText)) return;
    glLinkProgram(linked);
    GLint isLinked = 0;
    glGetProgramiv(linked, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        char problem[2048] = "";
        glGetProgramInfoLog(linked, sizeof(problem), nullptr, problem);
        Log::Error("shader {} doesn't link and is left out: {}", name, problem);
        return;
    }
    program = std::move(linked);

    GLint count = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char uniform[128];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program, i, sizeof(uniform), nullptr, &size, &type, uniform);
        const GLint location = glGetUniformLocation(program, uniform);
        // Uniforms inside a block have no location and are left out, since a buffer fills them. GL
        // lists an array with [0] after its name, and Set has to be given that spelling.
        if (location >= 0) uniforms.push_back({uniform, location});
    }
}

void Shader::Use() const { glUseProgram(program); }

GLint Shader::Find(const char* uniform) const {
    for (const Uniform& each : uniforms) {
        if (each.name == uniform) return each.location;
    }
    // GL ignores values sent to location -1, so the Set functions needn't check.
    return -1;
}

void Shader::Set(const char* uniform, int value) const { glUniform1i(Find(uniform), value); }
void Shader::Set(const char* uniform, float value) const { glUniform1f(Find(uniform), value); }
void Shader::Set(const char* uniform, Vec2 value) const { glUniform2fv(Find(uniform), 1, glm::value_ptr(value)); }
void Shader::Set(const char* uniform, Vec3 value) const { glUniform3fv(Find(uniform), 1, glm::value_ptr(value)); }
void Shader::Set(const char* uniform, Vec4 value) const { glUniform4fv(Find(uniform), 1, glm::value_ptr(value)); }
void Shader::Set(const char* uniform, const Mat4& value) const {
    glUniformMatrix4fv(Find(uniform), 1, GL_FALSE, glm::value_ptr(value));
}

void Shader::BindBlock(const char* block, int slot) const {
    if (!program) return;
    const GLuint index = glGetUniformBlockIndex(program, block);
    // The program remembers the slot, so one call after building is enough. A block that the
    // shader doesn't use has no index and is passed over.
    if (index != GL_INVALID_INDEX) glUniformBlockBinding(program, index, slot);
}

}
