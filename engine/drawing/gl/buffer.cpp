/*
 * Creates buffers and vertex arrays at their first Bind and fills them. Until then both hold no
 * driver name, so constructing them calls no GL. Write and WriteAt bind the buffer themselves.
 * Growing replaces the storage but keeps the name, so vertex arrays attached earlier stay valid.
 */
#include "engine/drawing/gl/buffer.h"

namespace engine::gl {

GLenum Buffer::Target() const {
    switch (kind) {
        case BufferKind::Vertices: return GL_ARRAY_BUFFER;
        // The binding for indices belongs to the vertex array that happens to be bound, so writing goes another way.
        case BufferKind::Indices: return GL_COPY_WRITE_BUFFER;
        case BufferKind::Uniforms: return GL_UNIFORM_BUFFER;
    }
    return 0;
}

void Buffer::Bind() {
    if (!buffer) {
        GLuint id = 0;
        glGenBuffers(1, &id);
        buffer = Name<DeleteBuffer>(id);
    }
    glBindBuffer(Target(), buffer);
}

void Buffer::Write(const void* bytes, std::size_t count) {
    Bind();
    if (count > capacity) {
        // Doubling makes growth rare: with room for 100 bytes, writing 120 makes room for 200, and
        // writing 300 makes room for 300.
        capacity = capacity == 0 ? count : std::max(count, capacity * 2);
    }
    glBufferData(Target(), static_cast<GLsizeiptr>(capacity), nullptr, GL_DYNAMIC_DRAW);
    glBufferSubData(Target(), 0, static_cast<GLsizeiptr>(count), bytes);
}

void Buffer::WriteAt(std::size_t start, const void* bytes, std::size_t count) {
    Bind();
    glBufferSubData(Target(), static_cast<GLintptr>(start), static_cast<GLsizeiptr>(count), bytes);
}

void Buffer::BindBlock(int slot) const { glBindBufferBase(GL_UNIFORM_BUFFER, slot, buffer); }

void VertexArray::Bind() {
    if (!array) {
        GLuint id = 0;
        glGenVertexArrays(1, &id);
        array = Name<DeleteArray>(id);
    }
    glBindVertexArray(array);
}

void VertexArray::Attach(Buffer& vertices, std::size_t stride, std::initializer_list<Attribute> attributes, Per per) {
    Bind();
    // glVertexAttribPointer records whatever is bound to GL_ARRAY_BUFFER, so this has to come
    // before the loop.
    vertices.Bind();
    for (const Attribute& each : attributes) {
        glEnableVertexAttribArray(each.location);
        glVertexAttribPointer(each.location, each.count, each.type, each.isNormalized, static_cast<GLsizei>(stride),
                              reinterpret_cast<const void*>(each.offset));
        glVertexAttribDivisor(each.location, per == Per::Instance ? 1 : 0);
    }
}

void VertexArray::AttachIndices(Buffer& indices) {
    Bind();
    indices.Bind();
    // The bound vertex array stores this binding, hence Bind at the top; indices.Bind makes the
    // name but reaches only the copy target.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices.buffer);
}

}
