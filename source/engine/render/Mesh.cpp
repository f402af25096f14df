/*
 * Keeps a shape in main memory with its bounding box, and supplies the basic shapes by name, also
 * for JSON. Shapes enter a mesh through SetShape, which checks them and updates the bounds, so the
 * two always match.
 */
#include "engine/render/Mesh.h"

#include "engine/base/Assets.h"

namespace Engine {
namespace {

template <class T>
size_t BytesOf(const std::vector<T>& list) {
  return list.size() * sizeof(T);
}

std::optional<MeshShape> BasicShape(const std::string& name) {
  if (name == "square") return MeshShape::Square();
  if (name == "shard") return MeshShape::Shard();
  if (name == "cube") return MeshShape::Cube();
  if (name == "ball") return MeshShape::Ball();
  if (name == "cylinder") return MeshShape::Cylinder();
  return std::nullopt;
}

}  // namespace

// The name is set before the shape, because SetShape needs it for its error message.
Mesh::Mesh(MeshShape shape, std::string name) : name(std::move(name)) {
  SetShape(std::move(shape));
}

void Mesh::SetShape(MeshShape shape) {
  if (!shape.IsValid())
    throw std::invalid_argument(
        fmt::format("The mesh \"{}\" has lists of different lengths or invalid indices", name));
  shape_ = std::move(shape);
  bounds_ = Box::Around(shape_.positions);
}

// Counts the elements in use, not the reserved memory, and leaves out simplerMesh.
size_t Mesh::Bytes() const {
  size_t bytes = BytesOf(shape_.positions) + BytesOf(shape_.normals) + BytesOf(shape_.uvs) +
                 BytesOf(shape_.secondUvs) + BytesOf(shape_.tangents) + BytesOf(shape_.colors);
  for (const auto& indices : shape_.submeshes) bytes += BytesOf(indices);
  return bytes;
}

MeshRef Mesh::Basic(const std::string& name) {
  return Assets::Load<Mesh>(name, Assets::Keep::UntilReleased, [&] {
    auto shape = BasicShape(name);
    auto mesh = shape ? std::make_shared<Mesh>(std::move(*shape), name) : nullptr;
    // The simpler ball has no simpler version itself, so MeshList switches to it only above
    // kSimplestMeshHeight.
    if (name == "ball") mesh->simplerMesh = std::make_shared<Mesh>(MeshShape::Ball(6), name);
    return mesh;
  });
}

void JsonCodec<MeshRef>::Read(JsonReader&, const Json& json, MeshRef& value) {
  const MeshRef mesh = json.is_string() ? Mesh::Basic(json.get<std::string>()) : nullptr;
  // Throwing before the assignment leaves `value` unchanged if the name is unknown or isn't a
  // string.
  if (!mesh) throw JsonProblem(R"(expected "square", "shard", "cube", "ball" or "cylinder")");
  value = mesh;
}

}  // namespace Engine
