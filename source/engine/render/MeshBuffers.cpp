/*
 * Copies a mesh to the graphics card and draws its submeshes. The constructor binds the vertex
 * array first, because OpenGL then records the vertex layout and the index buffer in it. Draw
 * doesn't bind anything, so Bind must come before it.
 */
#include "engine/render/MeshBuffers.h"

#include <epoxy/gl.h>

#include "engine/render/DrawList.h"

namespace Engine {
namespace {

struct MeshVertex {
  Vec3 position, normal;
  Vec2 uv;
  PackedColor color;
};

// Optional lists are either empty or have a value for each vertex. For an empty list, each vertex
// gets `without`.
template <class T>
T At(const std::vector<T>& list, size_t index, const T& without) {
  return list.empty() ? without : list[index];
}

// Leaves the new buffer bound, which both callers rely on: glVertexAttribPointer refers to the
// bound array buffer, and the vertex array remembers the index buffer.
template <class T>
unsigned NewBuffer(GLenum kind, const std::vector<T>& content) {
  unsigned buffer = 0;
  glGenBuffers(1, &buffer);
  glBindBuffer(kind, buffer);
  glBufferData(kind, static_cast<GLsizeiptr>(content.size() * sizeof(T)), content.data(), GL_STATIC_DRAW);
  return buffer;
}

}  // namespace

const MeshBuffers& MeshBuffers::Of(const Mesh& mesh, const std::shared_ptr<void>& screen) {
  // Buffers from a closed screen are replaced. Their destructor then makes no OpenGL calls.
  if (!mesh.buffers_ || mesh.buffers_->screen_.expired())
    mesh.buffers_ = std::make_shared<MeshBuffers>(mesh.Shape(), screen);
  return *mesh.buffers_;
}

MeshBuffers::MeshBuffers(const MeshShape& shape, const std::shared_ptr<void>& screen) : screen_(screen) {
  glGenVertexArrays(1, &vertexArray_);
  Bind();
  SendVertices(shape);
  SendIndices(shape);
}

MeshBuffers::~MeshBuffers() {
  // The objects ended with their screen, and the same numbers could belong to objects of a newer
  // one.
  if (screen_.expired()) return;
  glDeleteVertexArrays(1, &vertexArray_);
  glDeleteBuffers(1, &vertices_);
  glDeleteBuffers(1, &indices_);
}

void MeshBuffers::SendVertices(const MeshShape& shape) {
  std::vector<MeshVertex> vertices;
  vertices.reserve(shape.positions.size());
  for (size_t i = 0; i < shape.positions.size(); ++i) {
    vertices.push_back({shape.positions[i], At(shape.normals, i, kUp), At(shape.uvs, i, Vec2(0)),
                        At(shape.colors, i, Color())});
  }
  vertices_ = NewBuffer(GL_ARRAY_BUFFER, vertices);
  const auto attribute = [](unsigned index, int size, GLenum type, size_t offset) {
    glEnableVertexAttribArray(index);
    // Colour bytes are normalised, so 255 arrives in the shader as 1. Floats are passed on
    // unchanged.
    glVertexAttribPointer(index, size, type, type != GL_FLOAT, sizeof(MeshVertex),
                          reinterpret_cast<void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, offsetof(MeshVertex, position));
  attribute(1, 3, GL_FLOAT, offsetof(MeshVertex, normal));
  attribute(2, 2, GL_FLOAT, offsetof(MeshVertex, uv));
  attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, color));
}

void MeshBuffers::SendIndices(const MeshShape& shape) {
  std::vector<uint32_t> indices;
  // Submeshes with 6 and 3 indices give the starts 0, 6 and 9. Draw finds the length of a submesh
  // as the difference of two neighbours, here 9 - 6 = 3.
  starts_ = {0};
  for (const auto& submesh : shape.submeshes) {
    indices.insert(indices.end(), submesh.begin(), submesh.end());
    starts_.push_back(indices.size());
  }
  indices_ = NewBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
}

void MeshBuffers::Bind() const {
  glBindVertexArray(vertexArray_);
}

void MeshBuffers::Draw(size_t submesh, size_t copies) const {
  if (submesh + 1 >= starts_.size()) return;  // the mesh has changed since the call was listed
  // OpenGL expects the start in bytes, so index 6 becomes 24.
  glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(starts_[submesh + 1] - starts_[submesh]),
                          GL_UNSIGNED_INT, reinterpret_cast<void*>(starts_[submesh] * sizeof(uint32_t)),
                          static_cast<GLsizei>(copies));
}

}  // namespace Engine
