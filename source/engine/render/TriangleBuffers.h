#pragma once

#include <initializer_list>
#include <span>

namespace Engine {

enum class VertexNumbers {
  Floats,
  Bytes,  // the shader reads them as numbers from 0 to 1
};

// Describes a value that each vertex contains, such as its position. The constructor of TriangleBuffers gets
// a list of these descriptions. The index of a description is the location at which the shader reads the
// value.
struct VertexAttribute {
  int count;
  VertexNumbers numbers;
  size_t offset;
};

// Buffers on the graphics card for triangles that change in every frame: their vertices, and the indices of
// their corners.
class TriangleBuffers {
 public:
  using Attribute = VertexAttribute;

  TriangleBuffers(size_t vertexBytes, std::initializer_list<Attribute> attributes);
  ~TriangleBuffers();
  TriangleBuffers(const TriangleBuffers&) = delete;
  TriangleBuffers& operator=(const TriangleBuffers&) = delete;

  // Makes OpenGL draw from these buffers.
  void Use() const;
  // These functions replace the content of the buffers. Call Use before them.
  template <class Vertices>
  void SendVertices(const Vertices& vertices) {
    Send(vertices_, std::as_bytes(std::span(vertices)));
  }
  template <class Indices>
  void SendIndices(const Indices& indices) {
    Send(indices_, std::as_bytes(std::span(indices)));
  }

 private:
  struct Buffer;
  static void Send(Buffer& buffer, std::span<const std::byte> bytes);

  struct Buffer {
    unsigned kind, handle = 0;
    size_t capacity = 0;
  };

  unsigned vertexArray_ = 0;
  Buffer vertices_, indices_;
};

}  // namespace Engine
