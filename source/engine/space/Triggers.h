#pragma once

#include "engine/scene/System.h"
#include "engine/space/Colliders.h"

namespace Engine {

// Checks in each frame which SphereColliders have entered or left a trigger, and raises the trigger's events.
class Triggers : public System {
 public:
  void BeforeComponentUpdates() override;

 private:
  void CollectColliders();
  void RaiseExitEvents(Collider& trigger);
  void RaiseEnterEvents(Collider& trigger);

  // The active triggers, and the colliders that can set them off. They are copied from the list of all
  // colliders, because event handlers can change that list.
  std::vector<Collider*> triggers_;
  std::vector<SphereCollider*> visitors_;
};

}  // namespace Engine
