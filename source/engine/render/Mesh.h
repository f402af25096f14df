#pragma once

#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/render/MeshShape.h"

namespace Engine {

// A shape that can be drawn, shared by all who show it.
class Mesh {
 public:
  std::string name;
  // A simpler one that is drawn in its place while the view is wide; there need not be any.
  std::shared_ptr<Mesh> fromAfar;

  Mesh() = default;
  explicit Mesh(MeshShape shape, std::string name = "");

  // Changes it for everyone. Throws std::invalid_argument for a shape that is not sound, and stays as it was.
  void SetShape(MeshShape shape);
  void Clear() { SetShape({}); }

  const MeshShape& Shape() const { return shape_; }
  const Box& Bounds() const { return bounds_; }
  size_t Bytes() const;

  // One of "square", "cube", "ball" and "cylinder", as MeshShape makes them; none for another name.
  static std::shared_ptr<Mesh> Basic(const std::string& name);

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
