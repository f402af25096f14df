#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Lets a loose part lag behind its parent and swing back, as on a spring. The simulation advances by one step
// per frame, regardless of the frame's duration.
class JiggleJoint : public Engine::SpaceComponent {
 public:
  float Damping = 0.25f, Springiness = 0.2f;
  float MaxStretch = 2;  // largest distance from the parent, as a multiple of the distance at rest
  FIELDS(Damping, Springiness, MaxStretch)

 private:
  void OnStart() override;
  void OnLateFrame() override;

  Engine::Vec3 restOffset_{0};              // relative to the parent
  Engine::Vec3 position_{0}, velocity_{0};  // in world space
};

}  // namespace Vantorel::Museum
