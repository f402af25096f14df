#include "museum/world/characters/pose/Inertia.h"

#include "engine/scene/World.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

using namespace Engine;

void Inertia::OnCreate() {
  animation_ = Self().Get<CharacterAnimationManager>();
  if (!chest) return;
  for (const char* side : {"Left", "Right"}) {
    auto* arm = dynamic_cast<SpaceNode*>(chest->Find(fmt::format("{}Arm", side)));
    if (!arm) continue;
    limbs_.push_back({arm, fastestHand});
    limbs_.push_back({dynamic_cast<SpaceNode*>(arm->Find(fmt::format("{}Forearm", side))), fastestHand});
  }
  limbs_.push_back({chest, fastestBody});
  limbs_.push_back({dynamic_cast<SpaceNode*>(chest->Find("Head")), fastestBody});
  std::erase_if(limbs_, [](const Limb& limb) { return !limb.joint; });
}

void Inertia::Lay(float passed) {
  constexpr float kLeap = 0.5f;  // whoever is set down elsewhere begins anew
  const double now = GameClock().now;
  const Vec3 place = Self().WorldPosition();
  const bool goesOn =
      std::exchange(isSeen_, true) && glm::distance(std::exchange(place_, place), place) < kLeap;
  const bool isFree = animation_ && animation_->Idle();
  for (Limb& limb : limbs_) {
    const Quat wanted = limb.joint->LocalRotation();
    if (!goesOn) {
      limb.since = -1;
    } else if (isFree && DegreesBetween(limb.wanted, wanted) > limb.fastest * passed) {
      limb.behind = limb.shown * glm::inverse(wanted);
      limb.since = now;
    }
    limb.wanted = limb.shown = wanted;
    if (limb.since < 0) continue;
    const auto share = static_cast<float>((now - limb.since) / seconds);
    if (share >= 1) {
      limb.since = -1;
      continue;
    }
    limb.shown = Slerp(limb.behind, kUnturned, glm::smoothstep(0.f, 1.f, share)) * wanted;
    limb.joint->SetLocalRotation(limb.shown);
  }
}

void Inertia::OnDisable() {
  for (Limb& limb : limbs_) limb.since = -1;
  isSeen_ = false;
}

}  // namespace Vantorel::Museum
