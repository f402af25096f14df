#include "museum/world/characters/pose/BodyWeight.h"

#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns by how many degrees a character who looks to the side turns its head back towards the camera.
// Otherwise, the player would hardly see the far half of the face.
float DegreesToTurnHeadToCamera(const HeadLook& headLook) {
  constexpr float kMaxDegrees = 28;
  const Vec3 towardsCamera = -Horizontal(kViewAxis);
  const Quat face = FromYaw(headLook.Look().y) * headLook.head->WorldRotation();
  const float angle = DegreesBetween(Horizontal(face * kForward), towardsCamera);
  // The fraction is 0 if the character faces the camera or turns its back to it, and greatest if the camera
  // sees its face nearly from the side.
  const float fraction = glm::smoothstep(15.f, 70.f, angle) * (1 - glm::smoothstep(75.f, 100.f, angle));
  return std::copysign(kMaxDegrees * fraction, glm::dot(towardsCamera, face * kRight));
}

}  // namespace

void BodyWeight::OnCreate() {
  locomotion_ = Self().Get<CharacterLocomotion>();
  head_ = Self().Get<HeadLook>();
  footwork_ = Self().Get<Footwork>();
}

void BodyWeight::ChangePose(float frameSeconds) {
  constexpr float kMinVisibleMotion = 0.05f;
  SwingBodyTowardsLeanAngles(frameSeconds);
  const bool isStill = glm::length(lean_) + glm::length(leanSpeed_) < kMinVisibleMotion;
  if (isStill) return;
  const Quat rotationFromAnimation = body->LocalRotation();
  body->SetLocalRotation(FromEuler(lean_) * rotationFromAnimation);
}

// Moves the body as if it hung on a spring. It swings a little too far before it comes to rest.
void BodyWeight::SwingBodyTowardsLeanAngles(float frameSeconds) {
  constexpr float kMaxSeconds = 0.05f, kStiffness = 130, kDamping = 11;
  const float seconds = std::min(frameSeconds, kMaxSeconds);
  if (seconds > 0) {
    const Vec3 acceleration =
        (CalculateTargetLeanAngles(seconds) - lean_) * kStiffness - leanSpeed_ * kDamping;
    leanSpeed_ += acceleration * seconds;
  }
  lean_ = glm::clamp(lean_ + leanSpeed_ * seconds, -most, most);
}

Vec3 BodyWeight::CalculateTargetLeanAngles(float frameSeconds) {
  const float speed = locomotion_->CurrentSpeed();
  const float acceleration = (speed - std::exchange(previousSpeed_, speed)) / frameSeconds;
  const float turnSpeed = MeasureTurnSpeedOfCharacter(frameSeconds);
  TurnHeadBeforeBody(turnSpeed, frameSeconds);
  return glm::clamp(LeanFor(speed, acceleration, turnSpeed), -most, most);
}

Vec3 BodyWeight::LeanFor(float speed, float acceleration, float turnSpeed) const {
  // Factors for the effect of acceleration, rotation and curves on the body.
  constexpr float kStartFactor = 1.8f, kTurnFactor = 0.05f, kCurveFactor = 0.035f;
  const float leanForwards = bearing + acceleration * kStartFactor;
  // When a character turns on the spot, the shoulders turn before the feet. When a character turns while
  // walking, the shoulders turn after the feet.
  const bool isWalking = speed > 0;
  const float shouldersAheadOfFeet = (isWalking ? -turnSpeed : turnSpeed) * kTurnFactor;
  const float leanIntoCurve = -turnSpeed * speed * kCurveFactor;
  return {leanForwards, shouldersAheadOfFeet, leanIntoCurve};
}

float BodyWeight::MeasureTurnSpeedOfCharacter(float frameSeconds) {
  constexpr float kMaxDegreesPerFrame = 60;
  const Vec3 heading = Self().Forward();
  const float side = glm::dot(previousHeading_, Self().Right()) > 0 ? -1 : 1;
  const float degrees = DegreesBetween(previousHeading_, heading) * side;
  previousHeading_ = heading;
  const bool wasPlacedElsewhere = !(std::abs(degrees) < kMaxDegreesPerFrame);
  return wasPlacedElsewhere ? 0 : degrees / frameSeconds;
}

void BodyWeight::TurnHeadBeforeBody(float bodyDegreesPerSecond, float frameSeconds) {
  constexpr float kSecondsAhead = 0.12f, kMaxDegrees = 35, kRate = 12, kStill = 0.5f;
  const float remaining = footwork_ ? footwork_->RemainingTurnDegrees() : 0;
  const float ahead = remaining != 0 ? remaining : bodyDegreesPerSecond * kSecondsAhead;
  const float target = std::clamp(ahead, -kMaxDegrees, kMaxDegrees) + DegreesToTurnHeadToCamera(*head_);
  head_->aside = Mix(head_->aside, target, std::min(kRate * frameSeconds, 1.f));
  if (target == 0 && std::abs(head_->aside) < kStill) head_->aside = 0;
}

}  // namespace Vantorel::Museum
