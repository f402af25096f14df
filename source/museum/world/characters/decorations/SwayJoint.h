#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Tilts what sits loosely on its parent, such as a hat or a bun: its top comes after, and swings back.
class SwayJoint : public Engine::SpaceComponent {
 public:
  Engine::Vec3 pivot{0};  // in the parent
  float height = 0.5f;    // of its top above that
  float most = 10;        // degrees
  FIELDS(pivot, height, most)

 private:
  void OnStart() override;
  void OnLateFrame() override;

  Engine::Vec3 top_{0}, velocity_{0};  // in the world
};

}  // namespace Vantorel::Museum
