#pragma once

#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/render/MeshShape.h"

namespace Engine {

// A 3D shape that can be drawn. All objects with the same shape can share one Mesh.
class Mesh {
 public:
  std::string name;
  // A simpler mesh that is drawn instead of this one when the camera shows a large area. Can be null.
  std::shared_ptr<Mesh> simplerMesh;

  Mesh() = default;
  explicit Mesh(MeshShape shape, std::string name = "");

  // Changes the shape for all objects that share this mesh. Throws std::invalid_argument and keeps the old
  // shape if the new one is invalid.
  void SetShape(MeshShape shape);
  void Clear() { SetShape({}); }

  const MeshShape& Shape() const { return shape_; }
  const Box& Bounds() const { return bounds_; }
  size_t Bytes() const;

  // Returns the basic mesh with this name ("square", "shard", "cube", "ball" or "cylinder"), or null if the
  // name is unknown. MeshShape creates these shapes.
  static std::shared_ptr<Mesh> Basic(const std::string& shapeName);

 private:
  MeshShape shape_;
  Box bounds_;
};

using MeshRef = std::shared_ptr<Mesh>;

template <>
struct JsonCodec<MeshRef> {
  static void Read(JsonReader& reader, const Json& json, MeshRef& value);
};

}  // namespace Engine
