/*
 * Builds meshes from stored model texts and finds them by asset id with a linear search, where the
 * first match wins.
 */
#include "museum/modelling/model/MeshBatchContainer.h"

#include "engine/base/Report.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

Engine::MeshRef MeshBatchContainer::TryGetMesh(int assetId) const {
  const auto item = std::ranges::find(Contents, assetId, &MeshBatchItem::AssetId);
  return item == Contents.end() ? nullptr : item->Mesh;
}

MeshBatchContainer MeshBatchContainerSerializer::Build() const {
  if (ModelData.size() != Ids.size())
    Engine::ReportError("A mesh batch has {} models for {} ids", ModelData.size(), Ids.size());
  constexpr float kNotRotated = 0;
  MeshBatchContainer batch;
  // If the lists differ in length, only the complete pairs are built.
  for (size_t i = 0; i < std::min(ModelData.size(), Ids.size()); ++i) {
    // Catching inside the loop lets the remaining models load after one fails.
    try {
      VantorelModelFile model;
      model.LoadFileData(ModelData[i]);
      batch.Contents.push_back({Ids[i], model.BuildMesh(kNotRotated)});
    } catch (const std::runtime_error& error) {
      Engine::ReportError("Model {} of a mesh batch: {}", Ids[i], error.what());
    }
  }
  return batch;
}

}  // namespace Vantorel::Modelling
