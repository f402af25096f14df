#include "engine/render/TriangleBuffers.h"

#include <epoxy/gl.h>

#include <cstring>

namespace Engine {

TriangleBuffers::TriangleBuffers(size_t vertexBytes, std::initializer_list<Attribute> attributes)
    : vertices_{GL_ARRAY_BUFFER}, indices_{GL_ELEMENT_ARRAY_BUFFER} {
  glGenVertexArrays(1, &array_);
  glBindVertexArray(array_);
  for (Buffer* buffer : {&vertices_, &indices_}) {
    glGenBuffers(1, &buffer->name);
    glBindBuffer(buffer->kind, buffer->name);
  }
  for (unsigned place = 0; const auto& [count, isFloat, offset] : attributes) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place++, count, isFloat ? GL_FLOAT : GL_UNSIGNED_BYTE, !isFloat,
                          static_cast<GLsizei>(vertexBytes), reinterpret_cast<void*>(offset));
  }
}

TriangleBuffers::~TriangleBuffers() {
  glDeleteVertexArrays(1, &array_);
  glDeleteBuffers(1, &vertices_.name);
  glDeleteBuffers(1, &indices_.name);
}

void TriangleBuffers::Use() const {
  glBindVertexArray(array_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_.name);
}

// Overwrites the content of the buffer and enlarges it only if necessary, because a new buffer in every frame
// would take longer than copying the data.
void TriangleBuffers::Send(Buffer& buffer, std::span<const std::byte> bytes) {
  if (bytes.empty()) return;
  if (bytes.size() > buffer.room) {
    buffer.room = bytes.size() + bytes.size() / 2;
    glBufferData(buffer.kind, static_cast<GLsizeiptr>(buffer.room), nullptr, GL_STREAM_DRAW);
  }
  void* place = glMapBufferRange(buffer.kind, 0, static_cast<GLsizeiptr>(bytes.size()),
                                 GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT);
  if (place) std::memcpy(place, bytes.data(), bytes.size());
  glUnmapBuffer(buffer.kind);
}

}  // namespace Engine
