#include "museum/world/characters/pose/BodyWeight.h"

#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

void BodyWeight::OnCreate() {
  locomotion_ = Self().Get<CharacterLocomotion>();
  head_ = Self().Get<HeadLook>();
  feet_ = Self().Get<Footwork>();
}

void BodyWeight::Lay(float passed) {
  constexpr float kLongestStep = 0.05f;
  // The body swings a little too far before it comes to rest.
  constexpr float kStiffness = 130, kDamping = 11;
  constexpr float kStill = 0.05f;
  const float seconds = std::min(passed, kLongestStep);
  if (seconds > 0) swing_ += ((Pull(seconds) - lean_) * kStiffness - swing_ * kDamping) * seconds;
  lean_ = glm::clamp(lean_ + swing_ * seconds, -most, most);
  if (glm::length(lean_) + glm::length(swing_) < kStill) return;
  body->SetLocalRotation(FromEuler(lean_) * body->LocalRotation());
}

Vec3 BodyWeight::Pull(float seconds) {
  constexpr float kByStart = 1.8f, kByTurn = 0.05f, kByBend = 0.035f, kLeap = 60;
  const float speed = locomotion_->CurrentSpeed(), start = (speed - std::exchange(speed_, speed)) / seconds;
  const Vec3 heading = Self().Forward(), before = std::exchange(heading_, heading);
  float turn = DegreesBetween(before, heading) * (glm::dot(before, Self().Right()) > 0 ? -1 : 1);
  // A larger angle means that the character was placed somewhere else.
  turn = std::abs(turn) < kLeap ? turn / seconds : 0;
  TurnHead(turn, seconds);
  // The shoulders turn before the feet on the spot, and after them in a walk.
  const float shoulders = speed > 0 ? -turn : turn;
  return glm::clamp(Vec3(bearing + start * kByStart, shoulders * kByTurn, -turn * speed * kByBend), -most,
                    most);
}

// Turns the head in advance, to where the character will be facing in a moment.
void BodyWeight::TurnHead(float turn, float seconds) {
  constexpr float kForesight = 0.12f, kMost = 35, kRate = 12, kStill = 0.5f;
  const float left = feet_ ? feet_->RemainingDegrees() : 0;
  const float ahead = std::clamp(left != 0 ? left : turn * kForesight, -kMost, kMost) + TowardsViewer();
  head_->aside = Mix(head_->aside, ahead, std::min(kRate * seconds, 1.f));
  if (ahead == 0 && std::abs(head_->aside) < kStill) head_->aside = 0;
}

// Returns by how many degrees the head turns to the camera in addition. Without this, the far half of a face
// that looks to the side would hardly be visible.
float BodyWeight::TowardsViewer() const {
  constexpr float kMost = 28;
  const Vec3 viewer = -Level(kViewAxis);
  const Quat face = FromYaw(head_->Look().y) * head_->head->WorldRotation();
  const float away = DegreesBetween(Level(face * kForward), viewer);
  const float share = glm::smoothstep(15.f, 70.f, away) * (1 - glm::smoothstep(75.f, 100.f, away));
  return std::copysign(kMost * share, glm::dot(viewer, face * kRight));
}

}  // namespace Vantorel::Museum
