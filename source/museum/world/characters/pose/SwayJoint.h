#pragma once

#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

// Tilts what sits loosely on its parent, such as a hat or a bun: its top comes after, and swings back. So
// does the hem of what hangs.
class SwayJoint : public Engine::SpaceComponent {
 public:
  Engine::Vec3 pivot{0};  // in the parent
  float height = 0.5f;    // of its loose end above that, or below
  float most = 10;        // degrees
  float stiffness = 340;
  FIELDS(pivot, height, most, stiffness)

 private:
  void OnCreate() override;
  void OnFrame() override { HangStill(); }
  void OnLateFrame() override;
  void OnDisable() override { HangStill(); }

  // Clips must not find it tilted, or they go on from there.
  void HangStill();

  Engine::Ref<Engine::MeshRenderer> renderer_;
  // In the parent, as clips would have it.
  Engine::Vec3 place_{0};
  Engine::Quat turn_{Engine::kUnturned};
  bool isTilted_ = false;
  Engine::Vec3 top_{0}, velocity_{0};  // in the world
};

}  // namespace Vantorel::Museum
