#include "museum/world/characters/decorations/BlobShadow.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns the rotation of a shadow whose mesh already lies flat. The shadow falls to the side of the
// character, where the camera shows it. The painted shadows of furniture fall in about the same direction.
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

// Returns the scale of the shadow of a character at this height. It is 1 up to a height of 0.12, and gets
// smaller above.
float ScaleAtHeight(float heightAboveFloor) {
  constexpr float kScaleOnFloorWithoutLimit = 1.3f, kHeightThatReducesScaleByOne = 0.4f;
  // A smaller shadow is hidden, because it would look like a spot beside the feet.
  constexpr float kMinVisibleScale = 0.6f;
  const float scale =
      std::min(kScaleOnFloorWithoutLimit - heightAboveFloor / kHeightThatReducesScaleByOne, 1.f);
  return scale < kMinVisibleScale ? 0 : scale;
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
  constexpr float kSearchRadius = 2, kScaleSpeed = 4;
  const Vec3 characterPosition = Follow->WorldPosition();
  const auto floor = World::Current().Get<Navigation>().NearestPoint(characterPosition, kSearchRadius);
  if (!floor) return;
  Self().SetWorldPosition(*floor + FloorOffset);
  const float heightAboveFloor = glm::distance(characterPosition, *floor);
  const bool isOnSeatAboveFloor = IsCharacterSittingStill();
  const float targetScale = isOnSeatAboveFloor ? 0 : ScaleAtHeight(heightAboveFloor);
  scale_ = MoveTowards(scale_, targetScale, kScaleSpeed * static_cast<float>(GameClock().delta));
  Self().SetLocalScale(Vec3(scale_));
  Self().SetWorldRotation(ShadowRotation());
}

Quat BlobShadow::ShadowRotation() const {
  const SpaceNode& character = *RotationFollow;
  return FallsFromSun ? RotationAwayFromSun() : RotationWithCharacter(character);
}

bool BlobShadow::IsCharacterSittingStill() const {
  const auto* animation = animation_ ? animation_->CurrentAnimation() : nullptr;
  const bool isChangingSeat =
      animation && (animation->AnimationId == "SitDown" || animation->AnimationId == "StandUp");
  return animation && animation_->IsSitting() && !isChangingSeat;
}

}  // namespace Vantorel::Museum
