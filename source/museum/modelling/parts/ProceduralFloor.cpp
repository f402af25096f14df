/*
 * Builds a floor from its settings and world position, and switches between its normal and
 * highlighted materials.
 */
#include "museum/modelling/parts/ProceduralFloor.h"

namespace Vantorel::Modelling {

void ProceduralFloor::SetHighlighted(bool highlight) {
  const auto& materials = highlight ? HighlightedMaterials : Materials;
  if (!materials.empty()) SetMaterials(materials);
}

Engine::Box ProceduralFloor::SetClipTile(Vec3 positionOfOnlyVisibleTile) {
  ClipTile = positionOfOnlyVisibleTile;
  EnableClip = true;
  // Forgets the last build, so that the next call builds even if the settings and the rotation are
  // unchanged.
  RequestRebuild();
  RebuildIfChanged();
  return Renderer().mesh->Bounds();
}

VantorelModelFile ProceduralFloor::BuildModel(const FloorSettings& settings) const {
  return BuildFloorModel(settings, Self().WorldPosition());
}

}  // namespace Vantorel::Modelling
