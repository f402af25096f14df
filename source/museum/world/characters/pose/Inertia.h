#pragma once

#include "engine/space/Pose.h"

namespace Vantorel::Museum {

class CharacterAnimationManager;

// Prevents sudden movements of arms, chest and head when the animation clip changes: a joint that would turn
// too fast reaches its new rotation gradually. This applies only while the character stands or walks, because
// in other animations the hands must touch what they hold.
class Inertia : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> chest;  // parent of the head and the arms
  FIELDS(chest)

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::CatchUp; }
  void ChangePose(float frameSeconds) override;

 private:
  void OnCreate() override;
  void OnDisable() override { hasPreviousFrame_ = false; }

  struct Limb {
    Engine::Ref<Engine::SpaceNode> joint;
    float maxSpeed = 0;  // in degrees per second; a faster joint is slowed down
    // The joint's rotation in the previous frame: the one in the animation clip, and the one that was shown.
    Engine::Quat previousClipRotation{Engine::kNoRotation}, previousShownRotation{Engine::kNoRotation};
    // Difference between the shown rotation and that of the clip when the blend started.
    Engine::Quat differenceFromClip{Engine::kNoRotation};
    double blendEnds = 0;  // game time at which the joint has reached the rotation in the clip
  };

  bool CanContinuePreviousPose();
  // Returns whether the clip has turned the joint faster than it may turn.
  static bool HasClipTurnedLimbTooFast(const Limb& limb, float frameSeconds);
  static void StartBlendFromPreviousPose(Limb& limb);
  // Shows the limb in the pose of the animation clip. During a blend, shows a pose between the old one and
  // that of the clip.
  static void BlendFromOldPoseToAnimationClip(Limb& limb);

  std::vector<Limb> limbs_;
  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Vec3 previousPosition_{0};
  // True if the character was active in the previous frame, so that there is a pose to continue.
  bool hasPreviousFrame_ = false;
};

}  // namespace Vantorel::Museum
