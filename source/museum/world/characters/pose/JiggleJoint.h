#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Lets a loose part lag behind its parent and swing back, as on a spring. It steps by frames, not by time.
class JiggleJoint : public Engine::SpaceComponent {
 public:
  float Damping = 0.25f, Springiness = 0.2f;
  float MaxStretch = 2;  // times its distance from the parent at rest
  FIELDS(Damping, Springiness, MaxStretch)

 private:
  void OnStart() override;
  void OnLateFrame() override;

  Engine::Vec3 restOffset_{0};              // in the parent
  Engine::Vec3 position_{0}, velocity_{0};  // in the world
};

}  // namespace Vantorel::Museum
