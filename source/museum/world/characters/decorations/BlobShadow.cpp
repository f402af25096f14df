#include "museum/world/characters/decorations/BlobShadow.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void BlobShadow::OnCreate() {
  if (!Follow) Follow = Self().ParentInSpace();
  if (!RotationFollow) RotationFollow = Self().ParentInSpace();
  animation_ = Self().GetInParents<CharacterAnimationManager>();
}

void BlobShadow::OnLateFrame() {
  if (UseNavmesh && Follow && RotationFollow) UpdatePositionUsingNavmesh();
}

void BlobShadow::UpdatePositionUsingNavmesh() {
  constexpr float kReach = 2, kVanishing = 0.4f, kSpeed = 4;
  // Yaw in degrees: similar to the painted shadows of furniture, but beside the character, where it is
  // visible.
  constexpr float kAwayFromSun = 90;
  // A smaller shadow is hidden, because it would look like a spot beside the feet.
  constexpr float kSmallest = 0.6f;
  const auto floor = World::Current().Get<Navigation>().NearestPoint(Follow->WorldPosition(), kReach);
  if (!floor) return;
  Self().SetWorldPosition(*floor + FloorOffset);
  const float distance = glm::distance(Follow->WorldPosition(), *floor);
  const auto* act = animation_ ? animation_->CurrentAnimation() : nullptr;
  const bool isSeated =
      act && animation_->IsSitting() && act->AnimationId != "SitDown" && act->AnimationId != "StandUp";
  const float size = std::min(1.3f - distance / kVanishing, 1.f);
  size_ = MoveTowards(size_, isSeated || size < kSmallest ? 0 : size,
                      kSpeed * static_cast<float>(GameClock().delta));
  Self().SetLocalScale(Vec3(size_));
  Self().SetWorldRotation(FallsFromSun ? FromYaw(kAwayFromSun)
                                       : FromEuler({90, 0, -ToEuler(RotationFollow->WorldRotation()).y}));
}

}  // namespace Vantorel::Museum
