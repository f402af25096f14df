#pragma once

#include "museum/modelling/layout/FloorModel.h"
#include "museum/modelling/parts/GeneratedPart.h"

namespace Vantorel::Modelling {

// The floor of a room. A mesh collider on its node follows it.
class ProceduralFloor : public GeneratedPart<FloorSettings> {
 public:
  // One for each submesh. Without any of its own, it keeps those that its room has given it.
  std::vector<Engine::MaterialRef> Materials, HighlightedMaterials;
  std::string Name;  // these two are labels for authors
  int TextureGroup = 0;
  FIELDS_OF(GeneratedPart, Materials, HighlightedMaterials, Name, TextureGroup)

  void ReapplyMaterials() { SetHighlighted(false); }
  void SetHighlighted(bool highlight) override;

  // Spare: nothing calls these at present.
  // No slot can be hidden alone; all get their materials back.
  void SetVisibility(int /*index*/, bool /*visible*/) { ReapplyMaterials(); }
  // Cuts it down to one tile at once, and gives the bounds of that mesh.
  Engine::Box SetClipTile(Vec3 min);

 private:
  VantorelModelFile ModelOf(const FloorSettings& settings) const override;
  void OnRebuilt() override { ReapplyMaterials(); }
};

}  // namespace Vantorel::Modelling
