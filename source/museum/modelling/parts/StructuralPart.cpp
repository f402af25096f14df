/*
 * Gives parts of a room access to their renderer, and through it to their materials and mesh.
 */
#include "museum/modelling/parts/StructuralPart.h"

#include "engine/space/Colliders.h"

namespace Vantorel::Modelling {

void StructuralPart::SetMaterials(std::vector<Engine::MaterialRef> materials) {
  Renderer().materials = std::move(materials);
}

void StructuralPart::SetMaterial(int index, Engine::MaterialRef material) {
  // Replaces an existing entry only. The list must already be longer than index, because at()
  // doesn't extend it.
  Renderer().materials.at(index) = std::move(material);
}

void StructuralPart::ReassignMeshCollider() {
  if (auto* collider = Self().Get<Engine::MeshCollider>()) collider->mesh = Renderer().mesh;
}

Engine::MeshRenderer& StructuralPart::Renderer() {
  // Looks for a renderer on first use, adds one if there is none, and keeps the reference for
  // later calls.
  if (!MeshRenderer) MeshRenderer = Self().Get<Engine::MeshRenderer>();
  if (!MeshRenderer) MeshRenderer = Self().Add<Engine::MeshRenderer>();
  return *MeshRenderer;
}

}  // namespace Vantorel::Modelling
