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

void Inertia::Lay(float passed) {
  // A character who was moved further than this in one frame takes the new pose at once.
  constexpr float kMaxDistance = 0.5f;
  constexpr double kSecondsToCatchUp = 0.35;
  const double now = GameClock().now;
  const Vec3 position = Self().WorldPosition();
  const bool canContinuePose = std::exchange(hasPreviousFrame_, true) &&
                               glm::distance(std::exchange(position_, position), position) < kMaxDistance;
  const bool isIdle = animation_->Idle();
  for (Limb& limb : limbs_) {
    const Quat inClip = limb.joint->LocalRotation();
    if (!canContinuePose) {
      limb.catchUpEnds = 0;
    } else if (isIdle && DegreesBetween(limb.inClip, inClip) > limb.maxSpeed * passed) {
      limb.difference = limb.shown * glm::inverse(inClip);
      limb.catchUpEnds = now + kSecondsToCatchUp;
    }
    limb.inClip = limb.shown = inClip;
    if (now >= limb.catchUpEnds) continue;
    const auto remaining = static_cast<float>((limb.catchUpEnds - now) / kSecondsToCatchUp);
    limb.shown = Slerp(kNoRotation, limb.difference, glm::smoothstep(0.f, 1.f, remaining)) * inClip;
    limb.joint->SetLocalRotation(limb.shown);
  }
}

}  // namespace Vantorel::Museum
