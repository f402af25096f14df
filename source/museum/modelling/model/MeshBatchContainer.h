#pragma once

#include "engine/render/Mesh.h"

namespace Vantorel::Modelling {

struct MeshBatchItem {
  int AssetId = 0;
  Engine::MeshRef Mesh;
};

// Meshes that are delivered with the game, with the asset ids by which they are found.
struct MeshBatchContainer {
  std::vector<MeshBatchItem> Contents;

  // Returns the first mesh with this asset id, or null.
  Engine::MeshRef TryGetMesh(int assetId) const;
};

// The form in which a MeshBatchContainer is stored in a file: the text of each model file, and its asset id.
struct MeshBatchContainerSerializer {
  std::vector<std::string> ModelData;
  std::vector<int> Ids;
  FIELDS(ModelData, Ids)

  // Builds the meshes. Models that can't be read or built are reported and left out. Can be called on any
  // thread.
  MeshBatchContainer Build() const;
};

}  // namespace Vantorel::Modelling
