#pragma once

#include "engine/space/MeshRenderer.h"
#include "engine/space/Pose.h"

namespace Vantorel::Museum {

// Tilts something that sits loosely on its parent, such as a hat or a bun: when the parent moves, its top
// comes after, and swings back. The hem of a cloak does the same.
class SwayJoint : public Engine::PoseLayer {
 public:
  Engine::Vec3 pivot{0};  // in the parent
  float height = 0.5f;    // of its loose end above the pivot; negative if it hangs below
  float most = 10;        // the degrees by which it tilts
  float stiffness = 340;
  FIELDS(pivot, height, most, stiffness)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Sway; }
  void Lay(float passed) override;

 private:
  void OnCreate() override { renderer_ = Self().Get<Engine::MeshRenderer>(); }

  Engine::Ref<Engine::MeshRenderer> renderer_;
  Engine::Vec3 top_{0}, velocity_{0};  // in the world
};

}  // namespace Vantorel::Museum
