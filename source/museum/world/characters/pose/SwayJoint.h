#pragma once

#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

// Tilts something that sits loosely on its parent, such as a hat or a bun: when the parent moves, its top
// comes after, and swings back. The hem of a cloak does the same.
class SwayJoint : public Engine::SpaceComponent {
 public:
  Engine::Vec3 pivot{0};  // in the parent
  float height = 0.5f;    // of its loose end above the pivot; negative if it hangs below
  float most = 10;        // the degrees by which it tilts
  float stiffness = 340;
  FIELDS(pivot, height, most, stiffness)

 private:
  void OnCreate() override;
  void OnFrame() override { HangStill(); }
  void OnLateFrame() override;
  void OnDisable() override { HangStill(); }

  // Undoes the tilt before clips move it again, or it would add up.
  void HangStill();

  Engine::Ref<Engine::MeshRenderer> renderer_;
  // In the parent, as clips have it without the tilt.
  Engine::Vec3 place_{0};
  Engine::Quat turn_{Engine::kUnturned};
  bool isTilted_ = false;
  Engine::Vec3 top_{0}, velocity_{0};  // in the world
};

}  // namespace Vantorel::Museum
