#include "museum/modelling/model/MeshBuilder.h"

#include "museum/modelling/model/SmoothNormals.h"

namespace Vantorel::Modelling {
namespace {

constexpr int kNotForced = -1;
constexpr float kRoundingSteps = 100;  // per unit: positions are rounded to 0.01

// The distances on the ground, along x and z, that appear as one unit to the right and one unit up on the
// screen.
constexpr Vec2 kScreenRight{0.70710677f, -0.70710677f}, kScreenUp{0.40824828f + 0.81649655f};

template <class List>
void Append(List& list, const List& more) {
  list.insert(list.end(), more.begin(), more.end());
}

// Returns the position on the ground (x and z) that is hidden behind a point, seen from the camera.
Vec2 GroundBehind(Vec3 point) {
  return {point.x + point.y, point.z + point.y};
}

// Removes the vertices that no triangle uses. ShareCorners leaves such vertices.
void DropUnused(Engine::MeshShape& shape) {
  std::vector<uint32_t> numbers(shape.positions.size()), used;
  for (const auto& indices : shape.submeshes) {
    for (const uint32_t index : indices) numbers[index] = 1;
  }
  for (uint32_t i = 0; i < numbers.size(); ++i) {
    if (std::exchange(numbers[i], static_cast<uint32_t>(used.size()))) used.push_back(i);
  }
  for (auto& indices : shape.submeshes) {
    for (uint32_t& index : indices) index = numbers[index];
  }
  const auto keep = [&](auto& list) {
    std::ranges::transform(used, list.begin(), [&](uint32_t i) { return list[i]; });
    list.resize(used.size());
    list.shrink_to_fit();
  };
  keep(shape.positions);
  keep(shape.normals);
  keep(shape.uvs);
  keep(shape.secondUvs);
}

Engine::Affine FromUnitTriangle(const std::array<Vec2, 3>& corners) {
  return {corners[1] - corners[0], corners[2] - corners[0], corners[0]};
}

}  // namespace

void MeshBuilder::AddAll(const ModelOperations& operations, float rotationY) {
  const LoftOperation* peg = nullptr;
  if (operations.PegLoftUvs) {
    const int index = operations.PeggedLoftUvsOperation;
    if (index < 0 || index >= std::ssize(operations.Lofts))
      throw ModelError(fmt::format("PeggedLoftUvsOperation {} is none of the lofts", index));
    peg = &operations.Lofts[index];
  }
  for (const LoftOperation& loft : operations.Lofts) Add(loft.BuildMesh(peg, rotationY), loft.ForceSubmesh);
  for (const PolygonOperation& polygon : operations.Polygons) Add(polygon.BuildMesh(), polygon.ForceSubmesh);
}

void MeshBuilder::Add(const MeshData& part, int forceSubmesh) {
  const int count = static_cast<int>(submeshes_.size());
  if (forceSubmesh < kNotForced || forceSubmesh > count)
    throw ModelError(
        fmt::format("ForceSubmesh {} is neither one of {} submeshes nor the next", forceSubmesh, count));
  if (!std::ranges::all_of(part.Vertices,
                           [](Vec3 vertex) { return std::isfinite(glm::dot(vertex, vertex)); }))
    throw ModelError("a vertex lies nowhere");

  const int submesh = forceSubmesh != kNotForced ? forceSubmesh : part.OwnSubmesh ? count : 0;
  if (submesh == count) submeshes_.emplace_back();
  for (const int index : part.Indices)
    submeshes_[submesh].push_back(static_cast<uint32_t>(all_.Vertices.size() + index));
  Append(all_.Vertices, part.Vertices);
  Append(all_.Normals, part.Normals);
  Append(all_.Smoothing, part.Smoothing);
  Append(all_.Uvs, part.Uvs);
  Append(all_.OverrideUvs, part.OverrideUvs);
}

void MeshBuilder::RoundVertices() {
  for (Vec3& vertex : all_.Vertices) {
    for (int axis = 0; axis < 3; ++axis)
      vertex[axis] = std::nearbyint(vertex[axis] * kRoundingSteps) / kRoundingSteps;
  }
}

void MeshBuilder::Project(const UnderpaintSprite& sprite, const std::array<Vec2, 3>& cornerUvs) {
  if (sprite.Size.x == 0 || sprite.Size.y == 0) return;
  const Vec2 right = kScreenRight * sprite.Size.x / 2.f, up = kScreenUp * sprite.Size.y / 2.f;
  const auto toGround =
      FromUnitTriangle({sprite.Offset - right + up, sprite.Offset + right - up, sprite.Offset - right - up});
  const auto toTexture = FromUnitTriangle(cornerUvs);
  for (size_t i = 0; i < all_.Vertices.size(); ++i) {
    if (all_.OverrideUvs[i]) continue;
    const Vec2 uv = toTexture.Apply(toGround.ApplyInverse(GroundBehind(all_.Vertices[i])));
    if (!std::isfinite(uv.x + uv.y)) throw ModelError("the picture's size or place is beyond all measure");
    all_.Uvs[i] = {uv.x, 1 - uv.y};
  }
  ShareCorners();
}

// Lets triangles use the same vertex if position and texture coordinate are equal. Different normals don't
// matter here, because painted models aren't lit.
void MeshBuilder::ShareCorners() {
  std::map<std::array<float, 5>, uint32_t> known;
  std::vector<uint32_t> firstAlike;
  for (size_t i = 0; i < all_.Vertices.size(); ++i) {
    const Vec3 at = all_.Vertices[i];
    const Vec2 uv = all_.Uvs[i];
    const auto number = static_cast<uint32_t>(i);
    firstAlike.push_back(known.try_emplace({at.x, at.y, at.z, uv.x, uv.y}, number).first->second);
  }
  for (auto& indices : submeshes_) {
    for (uint32_t& index : indices) index = firstAlike[index];
  }
}

Engine::MeshShape MeshBuilder::Finish() && {
  std::vector<Vec3> normals = SmoothNormals(all_);
  Engine::MeshShape shape{.positions = std::move(all_.Vertices),
                          .normals = std::move(normals),
                          .uvs = all_.Uvs,
                          .secondUvs = std::move(all_.Uvs),
                          .submeshes = std::move(submeshes_)};
  DropUnused(shape);
  shape.RecalculateTangents();
  return shape;
}

}  // namespace Vantorel::Modelling
