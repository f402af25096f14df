/*
 * Passes each submesh that has a material to the list of meshes to draw, unless the bounds of the
 * whole mesh are out of view.
 */
#include "engine/space/MeshRenderer.h"

namespace Engine {

void MeshRenderer::SetMaterial(MaterialRef material, size_t slot) {
  // Slots that are skipped stay empty: setting slot 2 first leaves 0 and 1 without a material.
  if (slot >= materials.size()) materials.resize(slot + 1);
  materials[slot] = std::move(material);
}

Box MeshRenderer::Bounds() const {
  return (mesh ? mesh->Bounds() : Box()).Transformed(Self().ToWorld());
}

void MeshRenderer::Draw(MeshList& list) const {
  if (!mesh) return;
  const Box bounds = Bounds();
  if (!list.IsInView(bounds)) return;
  const MeshLook look{tint.WithAlpha(tint.a * opacity), darkness, frame};
  for (size_t slot = 0; slot < materials.size(); ++slot) {
    if (materials[slot]) list.Add(mesh, slot, materials[slot], Self().ToWorld(), look, bounds.Centre());
  }
}

}  // namespace Engine
