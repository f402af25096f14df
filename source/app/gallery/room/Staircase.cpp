/*
 * Builds the meshes of a staircase from its settings: one for the steps, which also get a
 * collider, and one for the banisters together.
 */
#include "app/gallery/room/Staircase.h"

#include "engine/space/Colliders.h"

namespace App {

using namespace Engine;

void Staircase::OnCreate() {
  steps->mesh = BuildStairsModel(stairs).BuildMesh(0);
  steps->Self().Add<MeshCollider>();
  MeshShape shape;
  for (const auto& banister : banisters)
    shape.Append(BuildBanisterModel(banister, stairs).BuildMesh(0)->Shape());
  rails->mesh = std::make_shared<Mesh>(std::move(shape));
}

}  // namespace App
