/*
 * Loads a model from JSON text, writes it back as JSON and turns its operations into a mesh.
 * Loading first repairs old keys, then reads into a copy, and finally drops geometry that reaches
 * too far. Building sends the operations through a MeshBuilder, whose optional steps depend on
 * RoundVerts and the model's type.
 */
#include "museum/modelling/model/VantorelModelFile.h"

#include "museum/modelling/model/MeshBuilder.h"
#include "museum/modelling/model/ModelJson.h"

namespace Vantorel::Modelling {
namespace {

constexpr float kMaxDistance = 100;

// Old files use X, Y and Z as the member names of vectors.
void RepairLegacyKeys(std::string& text) {
  if (text.find("\"X\":") == text.npos) return;
  for (const char* key : {"\"X\"", "\"Y\"", "\"Z\""}) {
    // The match starts at the quote, so the letter is at the next index. The changed key no longer
    // matches, which lets the search move on.
    for (size_t at = 0; (at = text.find(key, at)) != text.npos;) text[at + 1] += 'x' - 'X';
  }
}

bool HasDistantPoint(const std::vector<Vec3>& points) {
  // Both sides are squared, which saves a root: (80, 0, 61) gives 10121, which is more than 10000.
  return std::ranges::any_of(points, [](Vec3 p) { return glm::dot(p, p) > kMaxDistance * kMaxDistance; });
}

// Removes all lofts and polygons of the model if any of their points is too far from the model's origin.
void RemoveGeometryIfTooLarge(ModelOperations& operations) {
  const bool isTooLarge =
      std::ranges::any_of(operations.Lofts, HasDistantPoint, &LoftOperation::Path) ||
      std::ranges::any_of(operations.Polygons, HasDistantPoint, &PolygonOperation::Boundary);
  if (!isTooLarge) return;
  operations.Lofts.clear();
  operations.Polygons.clear();
}

}  // namespace

void VantorelModelFile::LoadFileData(std::string data) {
  RepairLegacyKeys(data);
  // Starting from a copy preserves members that the text lacks, and an exception while reading
  // leaves this object unchanged.
  VantorelModelFile loadedFile = *this;
  Engine::JsonReader reader("model");
  ReadModelFileJson(reader, Engine::ParseJson(data), loadedFile);
  *this = std::move(loadedFile);
  loaded_ = true;
  RemoveGeometryIfTooLarge(Operations);
}

std::string VantorelModelFile::ToJson(bool prettyPrint) const {
  return ToModelFileJson(*this).dump(prettyPrint ? 2 : -1);
}

Engine::MeshRef VantorelModelFile::BuildMesh(float nodeYawDegrees) const {
  const auto mesh = std::make_shared<Engine::Mesh>();
  BuildMeshOverride(*mesh, nodeYawDegrees);
  return mesh;
}

void VantorelModelFile::BuildMeshOverride(Engine::Mesh& meshToReplace, float nodeYawDegrees) const {
  MeshBuilder builder;
  builder.AddGeometryFrom(Operations, nodeYawDegrees);
  if (RoundVerts) builder.RoundVertexPositions();
  if (ModelInfo.Type == VtModelInfo::kUnderpaint)
    builder.ProjectPictureOntoMesh(ModelInfo.UnderpaintSprite.Size, ModelInfo.UnderpaintSprite.Offset,
                                   {UvBottomLeft, UvTopRight, UvTopLeft});
  // The target is first touched here, so a ModelError from an earlier step leaves its shape and
  // name as they were.
  meshToReplace.SetShape(std::move(builder).Finish());
  meshToReplace.name = ModelInfo.Name;
}

}  // namespace Vantorel::Modelling
