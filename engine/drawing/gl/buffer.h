#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/drawing/gl/name.h"

namespace engine::gl {

enum class BufferKind { Vertices, Indices, Uniforms };

// Bytes on the graphics card. It grows when more is written and never shrinks.
class Buffer {
public:
    Buffer() = default;
    explicit Buffer(BufferKind kind) : kind(kind) {}

    // Replaces everything. What the card still draws from keeps its old content.
    void Write(const void* bytes, std::size_t count);
    // Replaces a part of what has been written.
    void WriteAt(std::size_t start, const void* bytes, std::size_t count);
    template<class T> void Write(std::span<const T> values) { Write(values.data(), values.size_bytes()); }
    template<class T> void Write(const std::vector<T>& values) { Write(values.data(), values.size() * sizeof(T)); }

    std::size_t Capacity() const { return capacity; }
    void BindBlock(int slot) const;  // uniforms only

private:
    friend class VertexArray;
    static void DeleteBuffer(GLuint value) { glDeleteBuffers(1, &value); }
    GLenum Target() const;
    void Bind();

    BufferKind kind = BufferKind::Vertices;
    Name<DeleteBuffer> buffer;
    std::size_t capacity = 0;
};

// One value of a vertex: `count` numbers of `type`, `offset` bytes into it. Normalised whole numbers arrive as 0 to 1.
struct Attribute {
    int location;
    int count;
    GLenum type;
    std::size_t offset;
    bool isNormalized = false;
};

// Says how vertices lie in their buffers.
class VertexArray {
public:
    enum class Per { Vertex, Instance };
    void Attach(Buffer& vertices, std::size_t stride, std::initializer_list<Attribute> attributes, Per per = Per::Vertex);
    void AttachIndices(Buffer& indices);  // 32 bits each
    void Bind();

private:
    static void DeleteArray(GLuint value) { glDeleteVertexArrays(1, &value); }
    Name<DeleteArray> array;
};

}
