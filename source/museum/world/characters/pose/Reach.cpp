#include "museum/world/characters/pose/Reach.h"

#include "engine/base/Smoothing.h"

namespace Vantorel::Museum {

using namespace Engine;

void Reach::OnCreate() {
  work_ = Self().Get<AtWork>();
  locomotion_ = Self().Get<CharacterLocomotion>();
  footwork_ = Self().Get<Footwork>();
  hands_.emplace(*body);
}

void Reach::Lay(float frameSeconds) {
  constexpr float kSecondsToTouch = 0.35f;
  const auto handhold = work_->RightHandTarget();
  if (handhold) rightHandTarget_ = *handhold;
  const bool isBackAtNode = footwork_->bodyOffset == Vec3(0) && handProgress_ == 0 && rightHandProgress_ == 0;
  const bool isWorking = work_->ContinueWork();
  if (!isWorking && isBackAtNode && !handhold) return;
  MoveBodyToFurniture(frameSeconds);
  KeepHandsOnFurniture(frameSeconds);
  rightHandProgress_ = MoveTowards(rightHandProgress_, handhold ? 1.f : 0.f, frameSeconds / kSecondsToTouch);
  if (rightHandProgress_ > 0)
    hands_->MoveRightHandTo(rightHandTarget_, glm::smoothstep(0.f, 1.f, rightHandProgress_));
}

void Reach::MoveBodyToFurniture(float seconds) {
  Vec3& bodyOffset = footwork_->bodyOffset;
  const Vec3 previousOffset = bodyOffset, furnitureMovement = work_->FurnitureMovementSinceLastCall();
  const bool areHandsOnFurniture = handProgress_ == 1;
  if (areHandsOnFurniture && furnitureMovement != Vec3(0)) {
    footwork_->LeaveFeetBehind(furnitureMovement);
    bodyOffset += furnitureMovement;
  }
  const Vec3 targetOffset = work_->OffsetFromNodeToBody();
  const float remainingDistance = glm::distance(bodyOffset, targetOffset),
              distanceInFrame = work_->Speed() * seconds;
  const bool arrives = remainingDistance <= distanceInFrame;
  if (remainingDistance > 0 && locomotion_->Idle())
    locomotion_->StepOnTheSpot(arrives ? 0 : work_->Speed() / FurnitureApproach::kSpeed);
  if (remainingDistance > 0) footwork_->LetAnimationClipsMoveLegs();
  bodyOffset = arrives ? targetOffset
                       : bodyOffset + (targetOffset - bodyOffset) * (distanceInFrame / remainingDistance);
  shadow->FloorOffset += bodyOffset - previousOffset;
  body->SetLocalPosition(body->LocalPosition() + Vec3(glm::inverse(Self().ToWorld()) * Vec4(bodyOffset, 0)));
}

void Reach::KeepHandsOnFurniture(float seconds) {
  constexpr float kSecondsToTouch = 0.25f;
  const float targetProgress = work_->HasHandsOnFurniture() ? 1 : 0;
  handProgress_ = MoveTowards(handProgress_, targetProgress, seconds / kSecondsToTouch);
  const auto offset = work_->OffsetFromHandsToFurniture();
  if (handProgress_ > 0 && offset)
    hands_->MoveHandsAndBendBody(*offset * glm::smoothstep(0.f, 1.f, handProgress_), *footwork_);
}

}  // namespace Vantorel::Museum
