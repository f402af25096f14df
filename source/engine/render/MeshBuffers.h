#pragma once

#include "engine/render/Mesh.h"

namespace Engine {

// A mesh as it lies on the graphics card.
class MeshBuffers {
 public:
  // The first attribute that the mesh's own vertices leave free.
  static constexpr unsigned kAttributes = 4;

  // Those of the mesh, which are made when it has none on this screen. `screen` ends when the screen closes.
  static const MeshBuffers& Of(const Mesh& mesh, const std::shared_ptr<void>& screen);

  MeshBuffers(const MeshShape& shape, const std::shared_ptr<void>& screen);
  ~MeshBuffers();
  MeshBuffers(const MeshBuffers&) = delete;
  MeshBuffers& operator=(const MeshBuffers&) = delete;

  void Bind() const;
  void Draw(size_t submesh, size_t copies) const;

 private:
  void SendVertices(const MeshShape& shape);
  void SendIndices(const MeshShape& shape);

  std::weak_ptr<void> screen_;
  unsigned vertexArray_ = 0, vertices_ = 0, indices_ = 0;
  std::vector<size_t> starts_;  // of each submesh, and the end of the last
};

}  // namespace Engine
