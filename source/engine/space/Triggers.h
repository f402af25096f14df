#pragma once

#include "engine/scene/System.h"
#include "engine/space/Colliders.h"

namespace Engine {

// Tells triggers who has entered and left them.
class Triggers : public System {
 public:
  void BeforeComponents() override;

 private:
  void Gather();
  void TellWhoLeft(Collider& trigger);
  void TellWhoEntered(Collider& trigger);

  // Copies of the roster, which handlers may change.
  std::vector<Collider*> triggers_;
  std::vector<SphereCollider*> visitors_;
};

}  // namespace Engine
