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

void Reach::Lay(float seconds) {
  constexpr float kSecondsToTouch = 0.35f;
  const auto target = work_->RightHandTarget();
  if (target) rightHandTarget_ = *target;
  const bool isAtNode = footwork_->bodyOffset == Vec3(0) && handProgress_ == 0 && rightHandProgress_ == 0;
  if (!work_->ContinueWork() && isAtNode && !target) return;
  MoveBodyToFurniture(seconds);
  KeepHandsOnFurniture(seconds);
  rightHandProgress_ = MoveTowards(rightHandProgress_, target ? 1.f : 0.f, seconds / kSecondsToTouch);
  if (rightHandProgress_ > 0)
    hands_->MoveRightHandTo(rightHandTarget_, glm::smoothstep(0.f, 1.f, rightHandProgress_));
}

void Reach::MoveBodyToFurniture(float seconds) {
  Vec3& offset = footwork_->bodyOffset;
  const Vec3 previousOffset = offset, furnitureMovement = work_->TakeMovedOffset();
  const bool areHandsOnFurniture = handProgress_ == 1;
  if (areHandsOnFurniture && furnitureMovement != Vec3(0)) {
    footwork_->Follow(furnitureMovement);
    offset += furnitureMovement;
  }
  const Vec3 targetOffset = work_->OffsetFromNode();
  const float remaining = glm::distance(offset, targetOffset), step = work_->Speed() * seconds;
  const bool arrives = remaining <= step;
  if (remaining > 0 && locomotion_->Idle())
    locomotion_->StepOnTheSpot(arrives ? 0 : work_->Speed() / Approach::kSpeed);
  if (remaining > 0) footwork_->LetClipsMoveLegs();
  offset = arrives ? targetOffset : offset + (targetOffset - offset) * (step / remaining);
  shadow->FloorOffset += offset - previousOffset;
  body->SetLocalPosition(body->LocalPosition() + Vec3(glm::inverse(Self().ToWorld()) * Vec4(offset, 0)));
}

void Reach::KeepHandsOnFurniture(float seconds) {
  constexpr float kSecondsToTouch = 0.25f;
  const float targetProgress = work_->HasHandsOnFurniture() ? 1 : 0;
  handProgress_ = MoveTowards(handProgress_, targetProgress, seconds / kSecondsToTouch);
  const auto offset = work_->OffsetForHands();
  if (handProgress_ > 0 && offset)
    hands_->MoveHandsBy(*offset * glm::smoothstep(0.f, 1.f, handProgress_), *footwork_);
}

}  // namespace Vantorel::Museum
