#include "museum/world/characters/pose/Inertia.h"

#include "engine/scene/World.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

using namespace Engine;

void Inertia::OnCreate() {
  constexpr float kFastestHand = 700, kFastestBody = 480;
  animation_ = Self().Get<CharacterAnimationManager>();
  for (const char* joint : {"LeftArm", "LeftArm/LeftForearm", "RightArm", "RightArm/RightForearm"})
    limbs_.push_back({chest->Find(joint)->As<SpaceNode>(), kFastestHand});
  limbs_.push_back({chest, kFastestBody});
  limbs_.push_back({chest->Find("Head")->As<SpaceNode>(), kFastestBody});
}

void Inertia::Lay(float passed) {
  // A character who was moved further than this in one frame takes the new pose at once.
  constexpr float kLeap = 0.5f;
  constexpr double kSecondsToCatchUp = 0.35;
  const double now = GameClock().now;
  const Vec3 place = Self().WorldPosition();
  const bool goesOn =
      std::exchange(isSeen_, true) && glm::distance(std::exchange(place_, place), place) < kLeap;
  const bool isFree = animation_->Idle();
  for (Limb& limb : limbs_) {
    const Quat wanted = limb.joint->LocalRotation();
    if (!goesOn) {
      limb.until = 0;
    } else if (isFree && DegreesBetween(limb.wanted, wanted) > limb.fastest * passed) {
      limb.behind = limb.shown * glm::inverse(wanted);
      limb.until = now + kSecondsToCatchUp;
    }
    limb.wanted = limb.shown = wanted;
    if (now >= limb.until) continue;
    const auto left = static_cast<float>((limb.until - now) / kSecondsToCatchUp);
    limb.shown = Slerp(kNoRotation, limb.behind, glm::smoothstep(0.f, 1.f, left)) * wanted;
    limb.joint->SetLocalRotation(limb.shown);
  }
}

}  // namespace Vantorel::Museum
