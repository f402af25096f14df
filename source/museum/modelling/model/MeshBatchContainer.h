#pragma once

#include "engine/render/Mesh.h"

namespace Vantorel::Modelling {

struct MeshBatchItem {
  int AssetId = 0;
  Engine::MeshRef Mesh;
};

// Meshes that come with the game, each under the id of its asset.
struct MeshBatchContainer {
  std::vector<MeshBatchItem> Contents;

  // The first of that id, or none.
  Engine::MeshRef TryGetMesh(int assetId) const;
};

// A batch as it is kept in a file: the texts of model files, and the id of each.
struct MeshBatchContainerSerializer {
  std::vector<std::string> ModelData;
  std::vector<int> Ids;
  FIELDS(ModelData, Ids)

  // A model that can't be read or built is reported and left out. Safe on any thread.
  MeshBatchContainer Build() const;
};

}  // namespace Vantorel::Modelling
