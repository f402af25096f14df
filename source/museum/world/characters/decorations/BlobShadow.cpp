#include "museum/world/characters/decorations/BlobShadow.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns the rotation of a shadow whose mesh already lies flat. It falls in about the same direction as the
// painted shadows of furniture, but to the character's side, where the camera shows it.
Quat RotationAwayFromSun() {
  constexpr float kYawDegrees = 90;
  return FromYaw(kYawDegrees);
}

// Returns the rotation that lays an upright picture flat on the floor and turns it with the character.
Quat RotationWithCharacter(const SpaceNode& character) {
  constexpr float kDegreesToLayFlat = 90;
  const float characterYaw = ToEuler(character.WorldRotation()).y;
  return FromEuler({kDegreesToLayFlat, 0, -characterYaw});
}

}  // namespace

void BlobShadow::OnCreate() {
  if (!Follow) Follow = Self().ParentSpaceNode();
  if (!RotationFollow) RotationFollow = Self().ParentSpaceNode();
  animation_ = Self().GetInParents<CharacterAnimationManager>();
}

void BlobShadow::OnLateFrame() {
  if (UseNavmesh && Follow && RotationFollow) UpdatePositionUsingNavmesh();
}

void BlobShadow::UpdatePositionUsingNavmesh() {
  constexpr float kSearchRadius = 2, kMaxHeight = 0.4f, kScaleSpeed = 4;
  constexpr float kScaleOnFloor = 1.3f;
  // A smaller shadow is hidden, because it would look like a spot beside the feet.
  constexpr float kMinScale = 0.6f;
  const auto floor = World::Current().Get<Navigation>().NearestPoint(Follow->WorldPosition(), kSearchRadius);
  if (!floor) return;
  Self().SetWorldPosition(*floor + FloorOffset);

  const auto* animation = animation_ ? animation_->CurrentAnimation() : nullptr;
  const bool isChangingSeat =
      animation && (animation->AnimationId == "SitDown" || animation->AnimationId == "StandUp");
  const bool isSittingStill = animation && animation_->IsSitting() && !isChangingSeat;
  const float heightAboveFloor = glm::distance(Follow->WorldPosition(), *floor);
  const float scale = std::min(kScaleOnFloor - heightAboveFloor / kMaxHeight, 1.f);
  const bool isHidden = isSittingStill || scale < kMinScale;
  const float targetScale = isHidden ? 0 : scale;
  scale_ = MoveTowards(scale_, targetScale, kScaleSpeed * static_cast<float>(GameClock().delta));
  Self().SetLocalScale(Vec3(scale_));
  Self().SetWorldRotation(FallsFromSun ? RotationAwayFromSun() : RotationWithCharacter(*RotationFollow));
}

}  // namespace Vantorel::Museum
