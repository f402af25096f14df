/*
 * Moves a character along a path, one walk at a time, and completes a waitable when the walk ends.
 * FollowWalkPath starts the Walk routine, which speeds up, steers along the path and then glides
 * or teleports to its end. Steer only turns the character and corrects its position. The forward
 * motion comes from OnFrame, which applies speed_ while ApplyForwardMotion is set. Arrival and
 * CancelWalk both finish through EndWalk.
 */
#include "museum/world/characters/CharacterLocomotion.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kSlowest = 0.5f;
constexpr float kSecondsToStart = 0.4f, kSecondsToStop = 0.5f;
constexpr float kLongestGlide = 1;
constexpr float kPullToPath = 0.01f;  // each frame
constexpr float kAvoidanceStrength = 1.2f, kDetectionRadius = 0.6f, kLookAhead = 0.8f,
                kSecondsToStepAside = 0.5f;

float FrameSeconds() {
  return static_cast<float>(GameClock().delta);
}

}  // namespace

std::shared_ptr<WaitForContinue> CharacterLocomotion::FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                     float maxDuration) {
  // Keeps the current speed, so that a character who is already walking goes over to the new path
  // without stopping first.
  CancelWalk(false);
  if (animation_) animation_->StopLooking();
  skipWalk_ = false;
  steeringOffset_ = steeringVelocity_ = Vec3(0);
  const auto complete = walkComplete_ = std::make_shared<WaitForContinue>();
  // Not the component's own routine, which would end when the museum is hidden.
  walk_ = World::Current().routines.Start(
      Walk(std::move(walkPath), GetActualSpeed(normalizedSpeed), GameClock().now + maxDuration));
  return complete;
}

void CharacterLocomotion::CancelWalk(bool stop) {
  if (Idle()) return;
  EndWalk();
  walk_.Stop();
  if (stop) SetCurrentSpeed(0);
}

void CharacterLocomotion::EndWalk() {
  // The member is emptied before the waiter continues, so Idle and later calls don't see the
  // finished walk. There must be a walk, because the pointer is used without a check.
  std::exchange(walkComplete_, nullptr)->Continue();
}

void CharacterLocomotion::SetCurrentSpeed(float speed) {
  speed_ = speed;
  if (animation_ && animation_->Animator) animation_->Animator->SetNumber("LocomotionSpeed", speed);
}

// 1 is WalkSpeed and 2 or more is RunSpeed; 1.5 lies halfway between them. Values below 0.5 count
// as 0.5, so the result can't be zero when EstimatePathWalkTime divides by it, as long as
// WalkSpeed isn't.
float CharacterLocomotion::GetActualSpeed(float normalizedSpeed) const {
  if (normalizedSpeed <= 1) return WalkSpeed * std::max(normalizedSpeed, kSlowest);
  return Mix(WalkSpeed, RunSpeed, std::min(normalizedSpeed - 1, 1.f));
}

float CharacterLocomotion::EstimatePathWalkTime(float normalizedSpeed, const Path& path) const {
  return path.Length() / GetActualSpeed(normalizedSpeed) + kSecondsToStop;
}

void CharacterLocomotion::OnFrame() {
  if (ApplyForwardMotion && speed_ != 0)
    Self().SetWorldPosition(Self().WorldPosition() + Self().Forward() * speed_ * FrameSeconds());
}

Routine CharacterLocomotion::Walk(Path path, float speed, double bailOutTime) {
  const auto mayGoOn = [&] { return GameClock().IsBefore(bailOutTime) && !skipWalk_; };
  const auto walkAt = [&](float pace) {
    SetCurrentSpeed(pace);
    return Steer(path);
  };
  if (mayGoOn()) co_await Tween::Start(kSecondsToStart, speed_, speed, walkAt);
  while (mayGoOn() && walkAt(speed)) co_await NextFrame{};

  const Vec3 end = path.GetPointAtFraction(1);
  // The test is repeated because the loop also ends on arrival. Even when time has run out, a
  // character within 1 unit of the end glides there.
  if (!mayGoOn() && Teleport && glm::distance(Self().WorldPosition(), end) > kLongestGlide) {
    SetCurrentSpeed(0);
    co_await Teleport(end);
  } else {
    co_await GlideTo(end);
  }
  EndWalk();
}

Routine CharacterLocomotion::GlideTo(Vec3 end) {
  return Tween::Start(kSecondsToStop, std::tuple(speed_, Self().WorldPosition()), std::tuple(0.f, end),
                      [this](float speed, Vec3 position) {
                        SetCurrentSpeed(speed);
                        Self().SetWorldPosition(position);
                      });
}

bool CharacterLocomotion::Steer(const Path& path) {
  UpdateSteeringOffset(path.GetPointAtFraction(1));
  Vec3 position = Self().WorldPosition();
  float fraction = 0;
  const Vec3 corrected = path.FindClosestPoint(position, fraction) + steeringOffset_;

  const Vec3 aim =
      path.GetPointAtFraction(fraction + path.FractionOf(DirectionTargetDistance)) + steeringOffset_;
  // Without a level direction to the aim, the character keeps its rotation.
  if (const Vec3 heading = DirectionOf(Level(aim - position)); heading != Vec3(0))
    Self().SetWorldRotation(
        RotateTowards(Self().WorldRotation(), LookAlong(heading), DirectionCorrection * FrameSeconds()));

  const bool isNearEnd = (1 - fraction) * path.Length() < SmoothStopDistance;
  // Small deviations are left alone. Near the end or too far off, the sidestep is dropped and 1%
  // of the gap is closed per frame: 0.5 units off gives a step of 0.005.
  if (isNearEnd || glm::length(Level(corrected - position)) > CorrectionDistance) {
    steeringOffset_ = Vec3(0);
    position = Mix(position, corrected, kPullToPath);
  }
  // The height always comes from the path, even when the position isn't corrected.
  Self().SetWorldPosition({position.x, corrected.y, position.z});
  return !isNearEnd;
}

void CharacterLocomotion::UpdateSteeringOffset(Vec3 end) {
  // Close to the end, others are ignored, so that someone standing there can't push the character
  // off its destination.
  const bool isArriving = glm::distance(Self().WorldPosition(), end) < kDetectionRadius;
  steeringOffset_ = isArriving ? Vec3(0)
                               : SmoothDamp(steeringOffset_, AwayFromOthers() * kAvoidanceStrength,
                                            steeringVelocity_, kSecondsToStepAside, FrameSeconds());
}

Vec3 CharacterLocomotion::AwayFromOthers() const {
  const Vec3 position = Self().WorldPosition(), forward = Self().Forward(), right = Self().Right();
  const Vec3 ahead = position + forward * kLookAhead;
  std::optional<float> push;
  for (const CharacterLocomotion* other : Running()) {
    const Vec3 place = other->Self().WorldPosition();
    const bool goesOurWay = other->speed_ > 0 && glm::dot(forward, other->Self().Forward()) > 0;
    // The first condition also excludes this character itself, whose distance from its own
    // position is zero.
    const bool isInTheWay =
        glm::dot(forward, place - position) > 0 && glm::distance(place, ahead) < kDetectionRadius;
    if (other->IsAlive() && isInTheWay && !goesOurWay)
      push = push.value_or(0) + glm::dot(ahead - place, right);
  }
  // Those who meet exactly head on keep to the right.
  constexpr float kHeadOn = 1e-3f;
  // Only the sign of the sum counts. Someone 0.3 to the left and someone 0.1 to the right give 0.3
  // - 0.1 = 0.2, so the character steps right. An empty push means that nobody is in the way,
  // unlike a sum of 0.
  return !push ? Vec3(0) : *push < -kHeadOn ? -right : right;
}

}  // namespace Vantorel::Museum
