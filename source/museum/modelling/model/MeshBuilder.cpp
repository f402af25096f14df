#include "museum/modelling/model/MeshBuilder.h"

#include "museum/modelling/model/SmoothNormals.h"

namespace Vantorel::Modelling {
namespace {

constexpr int kNotForced = -1;
constexpr float kRoundingSteps = 100;  // per unit: positions are rounded to 0.01

// Offsets on the ground, along x and z. They move a point one unit to the right or one unit up on the screen.
constexpr Vec2 kScreenRight{0.70710677f, -0.70710677f}, kScreenUp{0.40824828f + 0.81649655f};

template <class List>
void Append(List& list, const List& more) {
  list.insert(list.end(), more.begin(), more.end());
}

void AppendVertices(MeshData& mesh, const MeshData& part) {
  Append(mesh.Vertices, part.Vertices);
  Append(mesh.Normals, part.Normals);
  Append(mesh.Smoothing, part.Smoothing);
  Append(mesh.Uvs, part.Uvs);
  Append(mesh.OverrideUvs, part.OverrideUvs);
}

// Returns the index of the submesh to which the part belongs. If the index is equal to `submeshCount`, this
// submesh doesn't exist yet.
int ChooseSubmesh(const MeshData& part, int forcedSubmeshIndex, int submeshCount) {
  const int firstSubmesh = 0, nextSubmesh = submeshCount;
  const bool isSubmeshForced = forcedSubmeshIndex != kNotForced;
  if (!isSubmeshForced) return part.OwnSubmesh ? nextSubmesh : firstSubmesh;
  if (forcedSubmeshIndex < firstSubmesh || forcedSubmeshIndex > nextSubmesh)
    throw ModelError(fmt::format("ForceSubmesh {} is neither one of the {} submeshes nor the next one",
                                 forcedSubmeshIndex, submeshCount));
  return forcedSubmeshIndex;
}

// Returns the position on the ground (x and z) that is hidden behind a point, seen from the camera.
Vec2 GroundHiddenFromCameraBy(Vec3 point) {
  return {point.x + point.y, point.z + point.y};
}

// Removes the vertices that no triangle uses. MergeEqualVertices leaves such vertices.
void RemoveUnusedVertices(Engine::MeshShape& shape) {
  std::vector<bool> isUsed(shape.positions.size());
  for (const auto& indices : shape.submeshes) {
    for (const uint32_t index : indices) isUsed[index] = true;
  }
  std::vector<uint32_t> usedVertices, newIndices(isUsed.size());
  for (uint32_t oldIndex = 0; oldIndex < isUsed.size(); ++oldIndex) {
    newIndices[oldIndex] = static_cast<uint32_t>(usedVertices.size());
    if (isUsed[oldIndex]) usedVertices.push_back(oldIndex);
  }
  for (auto& indices : shape.submeshes) {
    for (uint32_t& index : indices) index = newIndices[index];
  }
  const auto keepUsed = [&](auto& list) {
    std::ranges::transform(usedVertices, list.begin(), [&](uint32_t oldIndex) { return list[oldIndex]; });
    list.resize(usedVertices.size());
    list.shrink_to_fit();
  };
  keepUsed(shape.positions);
  keepUsed(shape.normals);
  keepUsed(shape.uvs);
  keepUsed(shape.secondUvs);
}

// Returns the loft (a strip of quads, such as the face of a wall) to whose height the texture is stretched.
// Other tiled lofts show the texture in the same size. Returns null if the texture is stretched to each
// loft's own height instead.
const LoftOperation* FindLoftThatSetsTextureHeight(const ModelOperations& operations) {
  const bool haveLoftsSameTextureHeight = operations.PegLoftUvs;
  if (!haveLoftsSameTextureHeight) return nullptr;
  const int loftIndex = operations.PeggedLoftUvsOperation;
  if (loftIndex < 0 || loftIndex >= std::ssize(operations.Lofts))
    throw ModelError(fmt::format("there is no loft with the PeggedLoftUvsOperation {}", loftIndex));
  return &operations.Lofts[loftIndex];
}

Engine::Affine TransformToTriangle(const std::array<Vec2, 3>& corners) {
  return {corners[1] - corners[0], corners[2] - corners[0], corners[0]};
}

}  // namespace

void MeshBuilder::AddGeometryFrom(const ModelOperations& operations, float nodeYawDegrees) {
  const LoftOperation* loftThatSetsTextureHeight = FindLoftThatSetsTextureHeight(operations);
  for (const LoftOperation& loft : operations.Lofts)
    Add(loft.BuildMesh(loftThatSetsTextureHeight, nodeYawDegrees), loft.ForceSubmesh);
  for (const PolygonOperation& polygon : operations.Polygons) Add(polygon.BuildMesh(), polygon.ForceSubmesh);
}

void MeshBuilder::Add(const MeshData& part, int forcedSubmeshIndex) {
  const int submeshCount = static_cast<int>(submeshes_.size());
  const int submesh = ChooseSubmesh(part, forcedSubmeshIndex, submeshCount);
  const auto isFinite = [](Vec3 vertex) { return std::isfinite(glm::dot(vertex, vertex)); };
  if (!std::ranges::all_of(part.Vertices, isFinite)) throw ModelError("a vertex has no finite position");

  const bool isNewSubmesh = submesh == submeshCount;
  if (isNewSubmesh) submeshes_.emplace_back();
  for (const int index : part.Indices)
    submeshes_[submesh].push_back(static_cast<uint32_t>(mesh_.Vertices.size() + index));
  AppendVertices(mesh_, part);
}

void MeshBuilder::RoundVertexPositions() {
  for (Vec3& vertex : mesh_.Vertices) {
    for (int axis = 0; axis < 3; ++axis)
      vertex[axis] = std::nearbyint(vertex[axis] * kRoundingSteps) / kRoundingSteps;
  }
}

void MeshBuilder::ProjectPictureOntoMesh(Vec2 pictureSize, Vec2 pictureCentre,
                                         const std::array<Vec2, 3>& uvsOfPictureCorners) {
  if (pictureSize.x == 0 || pictureSize.y == 0) return;
  const Vec2 toRightEdge = kScreenRight * pictureSize.x / 2.f, toTopEdge = kScreenUp * pictureSize.y / 2.f;
  const Vec2 topLeft = pictureCentre - toRightEdge + toTopEdge,
             bottomRight = pictureCentre + toRightEdge - toTopEdge,
             bottomLeft = pictureCentre - toRightEdge - toTopEdge;
  const auto pictureToGround = TransformToTriangle({topLeft, bottomRight, bottomLeft});
  const auto pictureToTexture = TransformToTriangle(uvsOfPictureCorners);
  for (size_t i = 0; i < mesh_.Vertices.size(); ++i) {
    const bool hasOwnUv = mesh_.OverrideUvs[i];
    if (hasOwnUv) continue;
    const Vec2 groundBehindVertex = GroundHiddenFromCameraBy(mesh_.Vertices[i]);
    const Vec2 uv = pictureToTexture.Apply(pictureToGround.ApplyInverse(groundBehindVertex));
    if (!std::isfinite(uv.x + uv.y))
      throw ModelError("the picture's Size or Offset is too large or too small");
    mesh_.Uvs[i] = {uv.x, 1 - uv.y};
  }
  MergeEqualVertices();
}

// Lets triangles use the same vertex if position and texture coordinate are equal. Different normals don't
// matter here, because painted models aren't lit.
void MeshBuilder::MergeEqualVertices() {
  std::map<std::array<float, 5>, uint32_t> firstVertexWith;
  std::vector<uint32_t> firstEqualVertex;
  for (size_t i = 0; i < mesh_.Vertices.size(); ++i) {
    const Vec3 position = mesh_.Vertices[i];
    const Vec2 uv = mesh_.Uvs[i];
    const std::array positionAndUv{position.x, position.y, position.z, uv.x, uv.y};
    const auto entry = firstVertexWith.try_emplace(positionAndUv, static_cast<uint32_t>(i)).first;
    firstEqualVertex.push_back(entry->second);
  }
  for (auto& indices : submeshes_) {
    for (uint32_t& index : indices) index = firstEqualVertex[index];
  }
}

Engine::MeshShape MeshBuilder::Finish() && {
  std::vector<Vec3> normals = SmoothNormals(mesh_);
  Engine::MeshShape shape{.positions = std::move(mesh_.Vertices),
                          .normals = std::move(normals),
                          .uvs = mesh_.Uvs,
                          .secondUvs = std::move(mesh_.Uvs),
                          .submeshes = std::move(submeshes_)};
  RemoveUnusedVertices(shape);
  shape.RecalculateTangents();
  return shape;
}

}  // namespace Vantorel::Modelling
