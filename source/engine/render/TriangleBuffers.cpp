/*
 * Holds a vertex array with a vertex buffer and an index buffer whose memory is reused from one
 * refill to the next. The constructor records the layout of a vertex once. Later, Use binds the
 * buffers and Send fills one of them, going by the binding and not by the handle.
 */
#include "engine/render/TriangleBuffers.h"

#include <epoxy/gl.h>

#include <cstring>

namespace Engine {

TriangleBuffers::TriangleBuffers(size_t vertexBytes, std::initializer_list<Attribute> attributes)
    : vertices_{GL_ARRAY_BUFFER}, indices_{GL_ELEMENT_ARRAY_BUFFER} {
  glGenVertexArrays(1, &vertexArray_);
  glBindVertexArray(vertexArray_);
  for (Buffer* buffer : {&vertices_, &indices_}) {
    glGenBuffers(1, &buffer->handle);
    glBindBuffer(buffer->kind, buffer->handle);
  }
  for (unsigned location = 0; const auto& [numberCount, numberType, byteOffset] : attributes) {
    const bool isFloat = numberType == VertexNumbers::Floats, isNormalized = !isFloat;
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, numberCount, isFloat ? GL_FLOAT : GL_UNSIGNED_BYTE, isNormalized,
                          static_cast<GLsizei>(vertexBytes), reinterpret_cast<void*>(byteOffset));
    ++location;
  }
}

TriangleBuffers::~TriangleBuffers() {
  glDeleteVertexArrays(1, &vertexArray_);
  glDeleteBuffers(1, &vertices_.handle);
  glDeleteBuffers(1, &indices_.handle);
}

void TriangleBuffers::Use() const {
  glBindVertexArray(vertexArray_);
  // The vertex array remembers the index buffer, but not this binding, which Send needs.
  glBindBuffer(GL_ARRAY_BUFFER, vertices_.handle);
}

// Copies the data into the existing buffer. A new buffer is allocated only if the data doesn't fit, because
// allocating one in every frame would take longer than copying the data.
void TriangleBuffers::Send(Buffer& buffer, std::span<const std::byte> bytes) {
  // OpenGL can't map a range of 0 bytes, so empty data leaves the old content in place.
  if (bytes.empty()) return;
  if (bytes.size() > buffer.capacity) {
    // Half is added as a reserve: 1000 bytes give a capacity of 1500, so 1400 bytes fit later.
    buffer.capacity = bytes.size() + bytes.size() / 2;
    glBufferData(buffer.kind, static_cast<GLsizeiptr>(buffer.capacity), nullptr, GL_STREAM_DRAW);
  }
  // Dropping the old content lets the driver avoid waiting for draw calls that still read it.
  void* mapped = glMapBufferRange(buffer.kind, 0, static_cast<GLsizeiptr>(bytes.size()),
                                  GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT);
  if (mapped) std::memcpy(mapped, bytes.data(), bytes.size());
  glUnmapBuffer(buffer.kind);
}

}  // namespace Engine
