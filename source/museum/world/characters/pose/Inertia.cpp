#include "museum/world/characters/pose/Inertia.h"

#include "engine/scene/World.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

using namespace Engine;

void Inertia::OnCreate() {
  constexpr float kMaxArmSpeed = 700, kMaxBodySpeed = 480;
  animation_ = Self().Get<CharacterAnimationManager>();
  for (const char* joint : {"LeftArm", "LeftArm/LeftForearm", "RightArm", "RightArm/RightForearm"})
    limbs_.push_back({chest->Find(joint)->As<SpaceNode>(), kMaxArmSpeed});
  limbs_.push_back({chest, kMaxBodySpeed});
  limbs_.push_back({chest->Find("Head")->As<SpaceNode>(), kMaxBodySpeed});
}

void Inertia::ChangePose(float frameSeconds) {
  // A character who was moved further than this in one frame takes the new pose at once.
  constexpr float kMaxDistance = 0.5f;
  constexpr double kSecondsToCatchUp = 0.35;
  const double now = GameClock().now;
  const Vec3 position = Self().WorldPosition();
  const bool isFirstFrameAfterPause = !hasPreviousFrame_;
  hasPreviousFrame_ = true;
  const bool canContinuePose =
      !isFirstFrameAfterPause && glm::distance(previousPosition_, position) < kMaxDistance;
  // In the second frame after a pause, the position from before the pause shows whether the character was
  // placed elsewhere meanwhile. In this case, it takes the new pose at once in this frame, too.
  const bool keepsPositionFromBeforePause = isFirstFrameAfterPause;
  if (!keepsPositionFromBeforePause) previousPosition_ = position;
  const bool isIdle = animation_->Idle();
  for (Limb& limb : limbs_) {
    const Quat clipRotation = limb.joint->LocalRotation();
    const bool isTooFast = DegreesBetween(limb.clipRotation, clipRotation) > limb.maxSpeed * frameSeconds;
    if (!canContinuePose) {
      limb.catchUpEnds = 0;
    } else if (isIdle && isTooFast) {
      limb.differenceFromClip = limb.shownRotation * glm::inverse(clipRotation);
      limb.catchUpEnds = now + kSecondsToCatchUp;
    }
    limb.clipRotation = limb.shownRotation = clipRotation;
    if (now >= limb.catchUpEnds) continue;
    const auto remainingFraction = static_cast<float>((limb.catchUpEnds - now) / kSecondsToCatchUp);
    limb.shownRotation =
        Slerp(kNoRotation, limb.differenceFromClip, glm::smoothstep(0.f, 1.f, remainingFraction)) *
        clipRotation;
    limb.joint->SetLocalRotation(limb.shownRotation);
  }
}

}  // namespace Vantorel::Museum
