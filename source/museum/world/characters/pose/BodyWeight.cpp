#include "museum/world/characters/pose/BodyWeight.h"

#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

void BodyWeight::OnCreate() {
  locomotion_ = Self().Get<CharacterLocomotion>();
  head_ = Self().Get<HeadLook>();
  footwork_ = Self().Get<Footwork>();
}

void BodyWeight::Lay(float frameSeconds) {
  constexpr float kMaxSeconds = 0.05f;
  // The body swings a little too far before it comes to rest.
  constexpr float kStiffness = 130, kDamping = 11;
  constexpr float kMinVisibleMotion = 0.05f;
  const float seconds = std::min(frameSeconds, kMaxSeconds);
  if (seconds > 0) {
    const Vec3 acceleration = (CalculateTargetLean(seconds) - lean_) * kStiffness - leanSpeed_ * kDamping;
    leanSpeed_ += acceleration * seconds;
  }
  lean_ = glm::clamp(lean_ + leanSpeed_ * seconds, -most, most);
  const bool isStill = glm::length(lean_) + glm::length(leanSpeed_) < kMinVisibleMotion;
  if (isStill) return;
  body->SetLocalRotation(FromEuler(lean_) * body->LocalRotation());
}

Vec3 BodyWeight::CalculateTargetLean(float seconds) {
  // How much acceleration, rotation and curves affect the body.
  constexpr float kStartFactor = 1.8f, kTurnFactor = 0.05f, kCurveFactor = 0.035f;
  constexpr float kMaxDegreesPerFrame = 60;
  const float speed = locomotion_->CurrentSpeed(),
              acceleration = (speed - std::exchange(speed_, speed)) / seconds;
  const Vec3 heading = Self().Forward(), previousHeading = std::exchange(heading_, heading);
  const float turnSide = glm::dot(previousHeading, Self().Right()) > 0 ? -1 : 1;
  const float turnedDegrees = DegreesBetween(previousHeading, heading) * turnSide;
  const bool wasPlacedElsewhere = !(std::abs(turnedDegrees) < kMaxDegreesPerFrame);
  const float degreesPerSecond = wasPlacedElsewhere ? 0 : turnedDegrees / seconds;
  TurnHeadBeforeBody(degreesPerSecond, seconds);
  // The shoulders turn before the feet on the spot, and after them in a walk.
  const float shoulderSpeed = speed > 0 ? -degreesPerSecond : degreesPerSecond;
  const Vec3 lean{bearing + acceleration * kStartFactor, shoulderSpeed * kTurnFactor,
                  -degreesPerSecond * speed * kCurveFactor};
  return glm::clamp(lean, -most, most);
}

// Turns the head in advance, to where the character will be facing in a moment.
void BodyWeight::TurnHeadBeforeBody(float degreesPerSecond, float seconds) {
  constexpr float kSecondsAhead = 0.12f, kMaxDegrees = 35, kRate = 12, kStill = 0.5f;
  const float remaining = footwork_ ? footwork_->RemainingTurnDegrees() : 0;
  const float ahead = remaining != 0 ? remaining : degreesPerSecond * kSecondsAhead;
  const float target = std::clamp(ahead, -kMaxDegrees, kMaxDegrees) + DegreesToTurnHeadToCamera();
  head_->aside = Mix(head_->aside, target, std::min(kRate * seconds, 1.f));
  if (target == 0 && std::abs(head_->aside) < kStill) head_->aside = 0;
}

// Returns by how many degrees the head turns to the camera in addition. Without this, the far half of a face
// that looks to the side would hardly be visible.
float BodyWeight::DegreesToTurnHeadToCamera() const {
  constexpr float kMaxDegrees = 28;
  const Vec3 towardsCamera = -Horizontal(kViewAxis);
  const Quat face = FromYaw(head_->Look().y) * head_->head->WorldRotation();
  const float angle = DegreesBetween(Horizontal(face * kForward), towardsCamera);
  // Only a face that looks to the side turns, not one that looks to the camera or away from it.
  const float fraction = glm::smoothstep(15.f, 70.f, angle) * (1 - glm::smoothstep(75.f, 100.f, angle));
  return std::copysign(kMaxDegrees * fraction, glm::dot(towardsCamera, face * kRight));
}

}  // namespace Vantorel::Museum
