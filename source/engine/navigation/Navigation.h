#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/scene/System.h"

namespace Engine {

// The NavMesh of the game. It is kept when another scene is loaded. After changes, it updates a few patches
// in every frame:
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
