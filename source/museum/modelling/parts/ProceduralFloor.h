#pragma once

#include "museum/modelling/layout/FloorModel.h"
#include "museum/modelling/parts/GeneratedPart.h"

namespace Vantorel::Modelling {

// The floor of a room. If its node has a mesh collider, the collider gets the new mesh after each build.
class ProceduralFloor : public GeneratedPart<FloorSettings> {
 public:
  // One material for each submesh. If the list is empty, the floor keeps the materials that its room has set.
  std::vector<Engine::MaterialRef> Materials, HighlightedMaterials;
  std::string Name;  // Name and TextureGroup are labels for authoring tools
  int TextureGroup = 0;
  FIELDS_OF(GeneratedPart, Materials, HighlightedMaterials, Name, TextureGroup)

  void ReapplyMaterials() { SetHighlighted(false); }
  void SetHighlighted(bool highlight) override;

  // Spare: not called in this repository, but code outside it may use these functions.

  // Doesn't hide or show anything, because a single submesh can't be hidden. Only gives the floor its normal
  // materials again.
  void SetVisibility(int /*submeshIndex*/, bool /*visible*/) { ReapplyMaterials(); }
  // Immediately rebuilds the floor with only one tile (see FloorSettings::EnableClip), and returns the bounds
  // of the new mesh.
  Engine::Box SetClipTile(Vec3 positionOfOnlyVisibleTile);

 private:
  VantorelModelFile BuildModel(const FloorSettings& settings) const override;
  void OnMeshRebuilt() override { ReapplyMaterials(); }
};

}  // namespace Vantorel::Modelling
