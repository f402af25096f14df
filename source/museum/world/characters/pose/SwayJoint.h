#pragma once

#include "engine/space/MeshRenderer.h"
#include "engine/space/Pose.h"

namespace Vantorel::Museum {

// Tilts something that is loose, such as a hat, a bun or the hem of a cloak. When its parent moves, the free
// end follows later and then swings back.
class SwayJoint : public Engine::PoseLayer {
 public:
  Engine::Vec3 pivot{0};  // relative to the parent
  float height = 0.5f;    // height of the free end above the pivot; negative if it hangs down
  float most = 10;        // largest tilt in degrees
  float stiffness = 340;
  FIELDS(pivot, height, most, stiffness)

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::Sway; }
  void ChangePose(float frameSeconds) override;

 private:
  void OnCreate() override { renderer_ = Self().Get<Engine::MeshRenderer>(); }

  Engine::Quat TiltFromRestPosition(Engine::Vec3 restPositionOfFreeEnd) const;
  void SwingFreeEndTowards(Engine::Vec3 restPosition, float frameSeconds);

  Engine::Ref<Engine::MeshRenderer> renderer_;
  Engine::Vec3 freeEnd_{0}, velocity_{0};  // in world space
};

}  // namespace Vantorel::Museum
