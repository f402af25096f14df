#pragma once

#include <initializer_list>
#include <span>

namespace Engine {

// The graphics card's copy of vertices that change in every frame, and of their triangles' corners.
class TriangleBuffers {
 public:
  // One value of each vertex, for the shader's input of the same place in the list.
  struct Attribute {
    int count;
    bool isFloat;  // else bytes that stand for 0..1
    size_t offset;
  };

  TriangleBuffers(size_t vertexBytes, std::initializer_list<Attribute> attributes);
  ~TriangleBuffers();
  TriangleBuffers(const TriangleBuffers&) = delete;
  TriangleBuffers& operator=(const TriangleBuffers&) = delete;

  // What is drawn from now on comes from here.
  void Use() const;
  // These replace what was there, and need it to be in use.
  template <class Vertices>
  void SendVertices(const Vertices& vertices) {
    Send(vertices_, std::as_bytes(std::span(vertices)));
  }
  template <class Indices>
  void SendIndices(const Indices& indices) {
    Send(indices_, std::as_bytes(std::span(indices)));
  }

 private:
  struct Buffer {
    unsigned kind, name = 0;
    size_t room = 0;
  };
  static void Send(Buffer& buffer, std::span<const std::byte> bytes);

  unsigned array_ = 0;
  Buffer vertices_, indices_;
};

}  // namespace Engine
