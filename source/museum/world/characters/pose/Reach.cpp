/*
 * Corrects the animated pose in a fixed order: first the body, then both hands, then the right
 * hand alone. The body's offset is stored in Footwork, while two progress values carry the hands'
 * blends from frame to frame. After the work, the same steps keep running until the offset and
 * both values are back at zero, so that the character returns to the plain animation without a
 * jump.
 */
#include "museum/world/characters/pose/Reach.h"

#include "engine/base/Smoothing.h"

namespace Vantorel::Museum {

using namespace Engine;

void Reach::OnCreate() {
  atWork_ = Self().Get<AtWork>();
  locomotion_ = Self().Get<CharacterLocomotion>();
  footwork_ = Self().Get<Footwork>();
  hands_.emplace(*body);
}

void Reach::ChangePose(float frameSeconds) {
  const auto handhold = atWork_->TargetOfCharactersRightHand();
  // The exact comparison works because WalkBodyToWorkPosition assigns the target offset itself on
  // arrival.
  const bool isBodyBackAtNode = footwork_->bodyOffset == Vec3(0);
  const bool haveHandsLetGo = bothHandsProgress_ == 0 && rightHandProgress_ == 0;
  const bool isWorking = atWork_->UpdateAndCheckIfStillWorking();
  const bool isFollowingAnimationOnly = !isWorking && isBodyBackAtNode && haveHandsLetGo && !handhold;
  if (isFollowingAnimationOnly) return;
  MoveCharactersBodyToFurniture(frameSeconds);
  KeepBothHandsOnFurniture(frameSeconds);
  MoveRightHandTo(handhold, frameSeconds);
}

void Reach::MoveRightHandTo(std::optional<Vec3> handhold, float frameSeconds) {
  constexpr float kSecondsToTouch = 0.35f;
  // The last handhold is kept after the release, so that the hand has a point to blend away from.
  if (handhold) rightHandTarget_ = *handhold;
  rightHandProgress_ = MoveTowards(rightHandProgress_, handhold ? 1.f : 0.f, frameSeconds / kSecondsToTouch);
  if (rightHandProgress_ > 0)
    hands_->MoveRightHandTo(rightHandTarget_, glm::smoothstep(0.f, 1.f, rightHandProgress_));
}

void Reach::MoveCharactersBodyToFurniture(float frameSeconds) {
  const Vec3& offsetFromNodeToBody = footwork_->bodyOffset;
  // This is a copy, while the reference above follows the changes below. The shadow thus gets only
  // this frame's difference.
  const Vec3 previousOffset = offsetFromNodeToBody;
  MoveCharactersBodyWithPushedFurniture();
  WalkBodyToWorkPosition(frameSeconds);
  shadow->FloorOffset += offsetFromNodeToBody - previousOffset;
  // The 0 leaves out the translation, because this is a displacement and not a point.
  const Vec3 localOffset = glm::inverse(Self().ToWorld()) * Vec4(offsetFromNodeToBody, 0);
  body->SetLocalPosition(body->LocalPosition() + localOffset);
}

void Reach::MoveCharactersBodyWithPushedFurniture() {
  const Vec3 furnitureMovement = atWork_->MovementOfPushedFurnitureSinceLastCall();
  const bool areHandsOnFurniture = bothHandsProgress_ == 1;
  if (!areHandsOnFurniture || furnitureMovement == Vec3(0)) return;
  footwork_->LeaveFeetBehind(furnitureMovement);
  footwork_->bodyOffset += furnitureMovement;
}

void Reach::WalkBodyToWorkPosition(float frameSeconds) {
  Vec3& bodyOffset = footwork_->bodyOffset;
  const Vec3 targetOffset = atWork_->OffsetFromCharacterNodeToBody();
  const float remainingDistance = glm::distance(bodyOffset, targetOffset),
              distanceInFrame = atWork_->SpeedOfCharactersBody() * frameSeconds;
  // This also covers a remaining distance of 0, which would otherwise be a divisor below. With 0.5
  // left and 0.02 per frame, the body covers 0.04 of the gap.
  const bool arrives = remainingDistance <= distanceInFrame;
  if (remainingDistance > 0) PlayWalkAnimation(arrives ? 0 : atWork_->SpeedOfCharactersBody());
  bodyOffset = arrives ? targetOffset
                       : bodyOffset + (targetOffset - bodyOffset) * (distanceInFrame / remainingDistance);
}

// Plays the walking animation. This doesn't happen by itself, because the character's node stays where it is
// and only the body moves.
void Reach::PlayWalkAnimation(float speed) {
  // Steps are set here only while the node itself stands, so that they don't replace those of its
  // own walk.
  if (locomotion_->Idle()) locomotion_->AnimateSteps(speed / FurnitureApproach::kSpeed);
  footwork_->LetAnimationClipsMoveLegs();
}

void Reach::KeepBothHandsOnFurniture(float frameSeconds) {
  constexpr float kSecondsToTouch = 0.25f;
  const float targetProgress = atWork_->AreCharactersHandsOnFurniture() ? 1 : 0;
  bothHandsProgress_ = MoveTowards(bothHandsProgress_, targetProgress, frameSeconds / kSecondsToTouch);
  const auto offset = atWork_->OffsetFromHandsToFurniture();
  if (bothHandsProgress_ > 0 && offset)
    hands_->MoveHandsAndBendBodyAndLegs(*offset * glm::smoothstep(0.f, 1.f, bothHandsProgress_), *footwork_);
}

}  // namespace Vantorel::Museum
