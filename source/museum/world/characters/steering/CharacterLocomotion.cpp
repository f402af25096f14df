#include "museum/world/characters/steering/CharacterLocomotion.h"

#include "engine/base/MustHold.h"
#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kMinNormalizedSpeed = 0.5f;
constexpr float kSecondsToStart = 0.4f, kSecondsToStop = 0.5f;
constexpr float kMaxFinalStep = 1;
// Fraction of the distance to the path by which a character is pulled back in each frame.
constexpr float kPullToPathPerFrame = 0.01f;
// If another character is in the way, the character heads for the point of the path that is this far ahead.
constexpr float kDetourDistance = 2.5f;
// Distance from the end of the path at which a character checks whether the end is free.
constexpr float kNearEndDistance = 1.5f;
constexpr float kSecondsToTurn = 0.12f;
constexpr float kSecondsToSlowDown = 0.3f;
// If the angle to the path is larger, the character turns before it starts to walk.
constexpr float kMinDegreesToTurnFirst = 60;
constexpr float kSecondsBeforeAskingForRoom = 0.5f;

float FrameSeconds() {
  return static_cast<float>(GameClock().delta);
}

}  // namespace

void CharacterLocomotion::OnCreate() {
  animation_ = Self().Get<CharacterAnimationManager>();
  look_ = Self().Get<CharacterLook>();
}

std::shared_ptr<WaitForContinue> CharacterLocomotion::FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                     float maxDuration) {
  CancelWalk(/*stopWalkingAnimation=*/false);
  animation_->StopLooking();
  skipWalk_ = false;
  secondsWithoutProgress_ = angularSpeed_ = 0;
  shortestRemaining_ = std::numeric_limits<float>::max();
  const bool isWayFree = SecondsUntilTouchingOtherCharacter(Self().Forward() * WalkSpeed) > 0;
  speedFraction_ = isWayFree ? 1 : 0;
  const auto complete = walkComplete_ = std::make_shared<WaitForContinue>();
  // Started by the world, because a routine of this component would end when the museum is hidden.
  walk_ = World::Current().routines.Start(
      Walk(std::move(walkPath), GetActualSpeed(normalizedSpeed), GameClock().now + maxDuration));
  return complete;
}

void CharacterLocomotion::CancelWalk(bool stopWalkingAnimation) {
  reservedPlace_.reset();
  if (IsSteppingAside()) {
    sidestep_.Stop();
    steppingSpeed_ = secondsWithoutProgress_ = 0;
  }
  if (Idle()) return;
  EndWalk();
  walk_.Stop();
  if (stopWalkingAnimation) SetCurrentSpeed(0);
}

void CharacterLocomotion::EndWalk() {
  if (!MustHold(!Idle())) return;
  secondsWithoutProgress_ = 0;
  std::exchange(walkComplete_, nullptr)->Continue();
}

void CharacterLocomotion::SetCurrentSpeed(float speed) {
  speed_ = speed;
  steppingSpeed_ = 0;
}

float CharacterLocomotion::GetActualSpeed(float normalizedSpeed) const {
  if (normalizedSpeed <= 1) return WalkSpeed * std::max(normalizedSpeed, kMinNormalizedSpeed);
  return Mix(WalkSpeed, RunSpeed, std::min(normalizedSpeed - 1, 1.f));
}

float CharacterLocomotion::EstimatePathWalkTime(float normalizedSpeed, const Path& path) const {
  return path.Length() / GetActualSpeed(normalizedSpeed) + kSecondsToStop;
}

// Changes the speed of the walking animation gradually. Otherwise the character would stop with a jerk.
void CharacterLocomotion::OnFrame() {
  constexpr float kMaxAcceleration = 12;   // in units per second squared
  constexpr float kAnimatorWalkSpeed = 2;  // the animator's value for a character's normal walking speed
  const float targetSpeed = std::max(speed_, steppingSpeed_);
  animatedSpeed_ = MoveTowards(animatedSpeed_, targetSpeed, kMaxAcceleration * FrameSeconds());
  // Set in every frame, because a reset of the animator clears it.
  animation_->Animator->SetNumber("LocomotionSpeed", animatedSpeed_ * kAnimatorWalkSpeed / WalkSpeed);
  if (ApplyForwardMotion && speed_ != 0)
    Self().SetWorldPosition(Self().WorldPosition() + Self().Forward() * speed_ * FrameSeconds());
}

Routine CharacterLocomotion::Walk(Path path, float speed, double deadline) {
  const auto canContinue = [&] { return GameClock().IsInFuture(deadline) && !skipWalk_; };
  const Vec3 destination = end_ = path.GetPointAtFraction(1);
  path = FindPathAroundOthers(std::move(path));
  const auto walkForFrame = [&](float currentSpeed) {
    UpdatePath(path, destination);
    return SteerAlongPath(path, currentSpeed);
  };

  const Vec3 nextPoint = path.GetPointAtFraction(path.ToFraction(DirectionTargetDistance));
  const Vec3 direction = Horizontal(nextPoint - Self().WorldPosition());
  const bool turnsFirst = TurnBeforeWalk && speed_ == 0 && direction != Vec3(0) &&
                          DegreesBetween(Self().Forward(), direction) > kMinDegreesToTurnFirst;
  isTurningRound_ = turnsFirst;
  if (turnsFirst) co_await TurnBeforeWalk(LookAlong(direction));
  isTurningRound_ = false;

  const float startSpeed = turnsFirst ? speed / 2 : speed_;
  if (canContinue()) co_await Tween::Start(kSecondsToStart, startSpeed, speed, walkForFrame);
  while (canContinue() && walkForFrame(speed)) co_await NextFrame{};

  const auto isSomebodyPassing = [&] {
    const CharacterLocomotion* other = FindCharacterAt(end_);
    return other && !other->Idle();
  };
  const double waitEnds = GameClock().now + kMaxWaitSeconds;
  while (canContinue() && GameClock().IsInFuture(waitEnds) && isSomebodyPassing()) {
    SetCurrentSpeed(0);
    co_await NextFrame{};
  }

  const bool isCutShort = !canContinue();
  if (isCutShort) end_ = FindFreePlace(end_);
  if (isCutShort && Teleport && glm::distance(Self().WorldPosition(), end_) > kMaxFinalStep) {
    SetCurrentSpeed(0);
    co_await Teleport(end_);
  } else {
    co_await MakeFinalStep(end_);
  }
  EndWalk();
}

Vec3 CharacterLocomotion::ChoosePlaceToStopNear(Vec3 destination) const {
  const Vec3 here = Self().WorldPosition();
  const bool isNear =
      std::min(glm::distance(here, destination), glm::distance(here, end_)) < kNearEndDistance;
  if (!isNear) return end_;
  const Vec3 freePlace = FindFreePlace(destination);
  const bool isDestinationFree = freePlace == destination;
  const bool mustChangeEnd = isDestinationFree || FindOccupant(end_, kMinSpacing);
  return mustChangeEnd ? freePlace : end_;
}

void CharacterLocomotion::UpdatePath(Path& path, Vec3 destination) {
  const Vec3 end = ChoosePlaceToStopNear(destination);
  if (end == end_ && !NeedsNewPath(path)) return;
  end_ = end;
  const Vec3 here = Self().WorldPosition();
  path = FindPathAroundOthers(
      Path::GetNavmeshPath(here, end, /*followFloorHeights=*/true).value_or(Path({here, end})));
}

// Returns the character's rotation after the final step of a walk. If the player would hardly see its face,
// the character turns a little towards the camera.
Quat CharacterLocomotion::RotationAfterFinalStep() const {
  constexpr float kMaxDegreesFromCamera = 75, kMaxDegreesInStep = 40;
  const Quat rotation = Self().WorldRotation(),
             rotationThatShowsFace = LimitTurnAwayFromCamera(Self().Forward(), kMaxDegreesFromCamera);
  const float degreesToTurn = DegreesBetween(rotation, rotationThatShowsFace);
  const float possibleFraction = kMaxDegreesInStep / std::max(degreesToTurn, kMaxDegreesInStep);
  return Slerp(rotation, rotationThatShowsFace, possibleFraction);
}

// Makes the final step to the end of the path. The character may already be standing a little before this
// point.
Routine CharacterLocomotion::MakeFinalStep(Vec3 end) {
  const Quat startRotation = Self().WorldRotation(), endRotation = RotationAfterFinalStep();
  const Vec3 start = Self().WorldPosition();
  const float speedToReachEnd = 2 * glm::distance(start, end) / kSecondsToStop;
  const float startSpeedOfWalkAnimation = std::max(speed_, speedToReachEnd);
  const auto slowDown = [=, this](float fraction) {
    const float remainingFraction = 1 - fraction;
    SetCurrentSpeed(startSpeedOfWalkAnimation * remainingFraction);
    Self().SetWorldPosition(Mix(end, start, remainingFraction * remainingFraction));
    Self().SetWorldRotation(Slerp(startRotation, endRotation, fraction));
  };
  return Tween::Start(kSecondsToStop, slowDown, {}, Ease::Linear);
}

// Turns the character smoothly, because its direction can change in every frame while it avoids others.
void CharacterLocomotion::TurnTowards(Vec3 direction) {
  const float side = glm::dot(direction, Self().Right()) < 0 ? -1 : 1;
  const float remainingDegrees = side * DegreesBetween(Self().Forward(), direction);
  const float maxDegrees = DirectionCorrection * FrameSeconds();
  const float degrees = SmoothDamp(0.f, remainingDegrees, angularSpeed_, kSecondsToTurn, FrameSeconds());
  Self().SetWorldRotation(RotationAbout(kUp, std::clamp(degrees, -maxDegrees, maxDegrees)) *
                          Self().WorldRotation());
}

// Counts the seconds in which the character doesn't get nearer to its destination. They also count while it
// moves, because it may walk to and fro in front of a door.
void CharacterLocomotion::TrackProgress(float remainingDistance, float speed) {
  constexpr float kMinProgress = 0.3f;
  const bool hasComeNearer =
      remainingDistance <= shortestRemaining_ && shortestRemaining_ - remainingDistance >= kMinProgress;
  if (hasComeNearer) {
    shortestRemaining_ = remainingDistance;
    if (!IsTouchingOtherCharacter()) ReduceSecondsWithoutProgress(IsFarEnoughFromOthers(speed));
  } else {
    secondsWithoutProgress_ = std::min(secondsWithoutProgress_ + FrameSeconds(), kMaxWaitSeconds);
  }
}

void CharacterLocomotion::ReduceSecondsWithoutProgress(bool isFarFromOthers) {
  const float maxSecondsToRemember = isFarFromOthers ? 0 : kSecondsUntilPassingClosely;
  secondsWithoutProgress_ = std::min(secondsWithoutProgress_, maxSecondsToRemember);
}

bool CharacterLocomotion::IsFarEnoughFromOthers(float speed) const {
  constexpr float kFarFromOthers = 1.6f;  // multiple of the distance at which two bodies touch
  return DistanceToNearestCharacter(&CharacterLocomotion::IsVisible) >
         kFarFromOthers * std::max(speed / WalkSpeed, 1.f);
}

bool CharacterLocomotion::IsTouchingOtherCharacter() const {
  constexpr float kTouching = 1;
  const bool walksThroughOthers = secondsWithoutProgress_ >= kMaxWaitSeconds;
  const CharacterCondition isInWay =
      walksThroughOthers ? &CharacterLocomotion::IsVisible : &CharacterLocomotion::IsVisibleAndStanding;
  return DistanceToNearestCharacter(isInWay) <= kTouching;
}

// Returns whether the character needs a new path. It does if another character stands on the present path. It
// also does if it has left the path to go round others and is now too far away, because a wall may separate
// it from the path. The check is slow, so it is made only every 0.4 seconds.
bool CharacterLocomotion::NeedsNewPath(const Path& path) {
  constexpr double kSecondsBetweenChecks = 0.4;
  if (GameClock().IsInFuture(nextPathCheck_)) return false;
  nextPathCheck_ = GameClock().now + kSecondsBetweenChecks;
  float fraction = 0;
  const Vec3 here = Self().WorldPosition();
  return FindNextCharacterInWay(path) ||
         glm::length(Horizontal(path.FindClosestPoint(here, fraction) - here)) > CorrectionDistance;
}

bool CharacterLocomotion::SteerAlongPath(const Path& path, float speed) {
  const Vec3 position = Self().WorldPosition();
  float progressOnPath = 0;
  const Vec3 nearestOnPath = path.FindClosestPoint(position, progressOnPath);
  const DirectionChoice choice = ChooseDirection(path, progressOnPath, speed);
  Steer(choice, path, speed);

  const float distanceToPath = glm::length(Horizontal(nearestOnPath - position));
  const float straightDistanceToEnd = glm::distance(position, end_),
              remainingPathLength = (1 - progressOnPath) * path.Length();
  const float distanceToEnd = std::max(straightDistanceToEnd, remainingPathLength);
  TrackProgress(/*remainingDistance=*/distanceToEnd + distanceToPath, speed);
  const float stopDistance = SmoothStopDistance * std::max(speed / WalkSpeed, 1.f);
  const bool isNearEnd = distanceToEnd < stopDistance;
  const bool hasStrayedFromPath = distanceToPath > CorrectionDistance && !choice.isDetourAroundOthers;
  CorrectPosition(nearestOnPath, /*pullsTowardsPath=*/isNearEnd || hasStrayedFromPath,
                  /*keepsOutOfWalls=*/choice.isDetourAroundOthers);
  const bool mustContinueWalking = !isNearEnd;
  return mustContinueWalking;
}

void CharacterLocomotion::CorrectPosition(Vec3 nearestOnPath, bool pullsTowardsPath, bool keepsOutOfWalls) {
  const Vec3 position = Self().WorldPosition();
  Vec3 corrected = pullsTowardsPath ? Mix(position, nearestOnPath, kPullToPathPerFrame) : position;
  if (keepsOutOfWalls)
    corrected =
        World::Current().Get<Navigation>().NearestPoint(corrected, kNearEndDistance).value_or(corrected);
  Self().SetWorldPosition({corrected.x, nearestOnPath.y, corrected.z});
}

CharacterLocomotion::DirectionChoice CharacterLocomotion::ChooseDirection(const Path& path,
                                                                          float progressOnPath,
                                                                          float speed) const {
  const auto directionTo = [&](float distanceAhead) {
    const Vec3 target = path.GetPointAtFraction(progressOnPath + path.ToFraction(distanceAhead));
    return DirectionOf(Horizontal(target - Position()));
  };
  const Vec3 ahead = directionTo(DirectionTargetDistance);
  const float secondsUntilTouchingOtherCharacter =
      SecondsUntilTouchingOtherCharacter(ahead * speed, Purpose::ChooseDirection);
  const bool isWayFree = secondsUntilTouchingOtherCharacter >= kLookAheadSeconds;
  if (isWayFree) return {ahead, secondsUntilTouchingOtherCharacter};
  DirectionChoice detour = FindBestDirection(ahead, directionTo(kDetourDistance), speed);
  detour.isDetourAroundOthers = true;
  return detour;
}

void CharacterLocomotion::Steer(const DirectionChoice& choice, const Path& path, float wantedSpeed) {
  if (choice.isDetourAroundOthers) {
    const bool evenIfThereIsRoomToPass = secondsWithoutProgress_ > kSecondsBeforeAskingForRoom;
    AskOthersToStepAside(path, wantedSpeed, evenIfThereIsRoomToPass);
  }
  if (choice.direction != Vec3(0)) TurnTowards(choice.direction);
  AdjustSpeed(wantedSpeed, choice.secondsUntilTouchingOtherCharacter);
}

void CharacterLocomotion::AdjustSpeed(float wantedSpeed, float secondsUntilTouchingOtherCharacter) {
  const float seconds = std::min(secondsUntilTouchingOtherCharacter,
                                 SecondsUntilTouchingOtherCharacter(Self().Forward() * wantedSpeed));
  const float possibleFraction = std::clamp(seconds / kSecondsToSlowDown - 1, 0.f, 1.f);
  speedFraction_ = MoveTowards(speedFraction_, possibleFraction, FrameSeconds() / kSecondsToSlowDown);
  SetCurrentSpeed(wantedSpeed * speedFraction_);
}

}  // namespace Vantorel::Museum
