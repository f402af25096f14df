#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/scene/System.h"

namespace Engine {

// The NavMesh of the game. It is kept when another scene is loaded. When the ground or an obstacle has
// changed, the mesh is updated in small parts, a few in every frame. This code sets the ground on which
// characters can walk:
//
//   GroundPlan plan;
//   plan.AddFloor(renderer.mesh->Shape(), renderer.Self().ToWorld());
//   World::Current().Get<Navigation>().SetGround(Ground(plan));
class Navigation : public System, public NavMesh {
 public:
  void AfterComponentUpdates() override { UpdateChangedGroundPatches(kPatchesPerFrame); }

 private:
  static constexpr int kPatchesPerFrame = 4;
};

}  // namespace Engine
