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

constexpr float kSlowest = 0.5f;
constexpr float kSecondsToStart = 0.4f, kSecondsToStop = 0.5f;
constexpr float kLongestGlide = 1;
// Fraction of the distance to the path by which a character is pulled back in each frame.
constexpr float kPullToPath = 0.01f;
// Distance ahead on the path at which a character aims to get round another one.
constexpr float kDetour = 2.5f;
// Distance from the end of the path at which a character checks whether the end is free.
constexpr float kNearEnd = 1.5f;
constexpr float kSecondsToTurn = 0.12f;
constexpr float kSecondsToYield = 0.3f;
constexpr float kTurnRound = 60;   // degrees: for a larger angle, a character turns before it starts to walk
constexpr float kPatience = 0.5f;  // seconds that a character waits before it asks others to step aside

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
  CancelWalk(false);
  animation_->StopLooking();
  skipWalk_ = false;
  waited_ = turning_ = 0;
  left_ = std::numeric_limits<float>::max();
  freedom_ = SecondsFree(Self().Forward() * WalkSpeed) > 0 ? 1 : 0;
  const auto complete = walkComplete_ = std::make_shared<WaitForContinue>();
  // Started by the world, because a routine of this component would end when the museum is hidden.
  walk_ = World::Current().routines.Start(
      Walk(std::move(walkPath), GetActualSpeed(normalizedSpeed), GameClock().now + maxDuration));
  return complete;
}

void CharacterLocomotion::CancelWalk(bool stop) {
  reserved_.reset();
  if (IsSteppingAside()) {
    way_.Stop();
    steps_ = waited_ = 0;
  }
  if (Idle()) return;
  EndWalk();
  walk_.Stop();
  if (stop) SetCurrentSpeed(0);
}

void CharacterLocomotion::EndWalk() {
  if (!MustHold(!Idle())) return;
  waited_ = 0;
  std::exchange(walkComplete_, nullptr)->Continue();
}

void CharacterLocomotion::SetCurrentSpeed(float speed) {
  speed_ = speed;
  steps_ = 0;
}

float CharacterLocomotion::GetActualSpeed(float normalizedSpeed) const {
  if (normalizedSpeed <= 1) return WalkSpeed * std::max(normalizedSpeed, kSlowest);
  return Mix(WalkSpeed, RunSpeed, std::min(normalizedSpeed - 1, 1.f));
}

float CharacterLocomotion::EstimatePathWalkTime(float normalizedSpeed, const Path& path) const {
  return path.Length() / GetActualSpeed(normalizedSpeed) + kSecondsToStop;
}

// Changes the speed of the walking animation gradually. Otherwise the character would stop with a jerk.
void CharacterLocomotion::OnFrame() {
  constexpr float kMostChange = 12;  // units per second, in each second
  constexpr float kWalk = 2;         // the animator's value for a character's normal walking speed
  pace_ = MoveTowards(pace_, std::max(speed_, steps_), kMostChange * FrameSeconds());
  // Set in every frame, because a reset of the animator clears it.
  animation_->Animator->SetNumber("LocomotionSpeed", pace_ * kWalk / WalkSpeed);
  if (ApplyForwardMotion && speed_ != 0)
    Self().SetWorldPosition(Self().WorldPosition() + Self().Forward() * speed_ * FrameSeconds());
}

Routine CharacterLocomotion::Walk(Path path, float speed, double bailOutTime) {
  const auto mayGoOn = [&] { return GameClock().IsBefore(bailOutTime) && !skipWalk_; };
  const Vec3 goal = end_ = path.GetPointAtFraction(1);
  path = LeadRoundOthers(std::move(path));
  const auto walkAt = [&](float pace) {
    const Vec3 here = Self().WorldPosition();
    const bool isNear = std::min(glm::distance(here, goal), glm::distance(here, end_)) < kNearEnd;
    const Vec3 free = isNear ? FindFreePlace(goal) : end_;
    const Vec3 end = free == goal || WhoTakes(end_, 1) ? free : end_;
    if (end != end_ || HasStrayedFrom(path)) {
      end_ = end;
      path = LeadRoundOthers(Path::GetNavmeshPath(here, end, true).value_or(Path({here, end})));
    }
    return Steer(path, pace);
  };
  const Vec3 way =
      Level(path.GetPointAtFraction(path.FractionOf(DirectionTargetDistance)) - Self().WorldPosition());
  const bool turnsRound =
      TurnBeforeWalk && speed_ == 0 && way != Vec3(0) && DegreesBetween(Self().Forward(), way) > kTurnRound;
  isTurningRound_ = turnsRound;
  if (turnsRound) co_await TurnBeforeWalk(LookAlong(way));
  isTurningRound_ = false;
  if (mayGoOn()) co_await Tween::Start(kSecondsToStart, turnsRound ? speed / 2 : speed_, speed, walkAt);
  while (mayGoOn() && walkAt(speed)) co_await NextFrame{};
  const auto isPassed = [&] {
    const CharacterLocomotion* other = FindCharacterAt(end_);
    return other && !other->Idle();
  };
  for (const double end = GameClock().now + kLongestWait;
       mayGoOn() && GameClock().IsBefore(end) && isPassed();) {
    SetCurrentSpeed(0);
    co_await NextFrame{};
  }

  if (!mayGoOn()) end_ = FindFreePlace(end_);
  if (!mayGoOn() && Teleport && glm::distance(Self().WorldPosition(), end_) > kLongestGlide) {
    SetCurrentSpeed(0);
    co_await Teleport(end_);
  } else {
    co_await GlideTo(end_);
  }
  EndWalk();
}

// Makes the last step to the end of the path, even if the character has stopped before it. During this step,
// the character also turns a little towards the camera.
Routine CharacterLocomotion::GlideTo(Vec3 end) {
  // Degrees: largest angle to the camera, and largest rotation during the step.
  constexpr float kMostAside = 75, kMostTurned = 40;
  const Quat heading = Self().WorldRotation(), towardsUs = TowardsCamera(Self().Forward(), kMostAside);
  const Quat aside =
      Slerp(heading, towardsUs, kMostTurned / std::max(DegreesBetween(heading, towardsUs), kMostTurned));
  const Vec3 from = Self().WorldPosition();
  const float speed = std::max(speed_, 2 * glm::distance(from, end) / kSecondsToStop);
  const auto slowDown = [=, this](float share) {
    const float left = 1 - share;
    SetCurrentSpeed(speed * left);
    Self().SetWorldPosition(Mix(end, from, left * left));
    Self().SetWorldRotation(Slerp(heading, aside, share));
  };
  return Tween::Start(kSecondsToStop, slowDown, {}, Ease::Linear);
}

// Turns the character smoothly, because its direction can change in every frame while it avoids others.
void CharacterLocomotion::TurnTowards(Vec3 heading) {
  const float side = glm::dot(heading, Self().Right()) < 0 ? -1 : 1;
  const float degrees = side * DegreesBetween(Self().Forward(), heading);
  const float most = DirectionCorrection * FrameSeconds();
  const float turn = SmoothDamp(0.f, degrees, turning_, kSecondsToTurn, FrameSeconds());
  Self().SetWorldRotation(TurnAbout(kUp, std::clamp(turn, -most, most)) * Self().WorldRotation());
}

// Counts the seconds in which the character doesn't get nearer to its goal. They also count while it moves,
// because it may walk to and fro in front of a door. `left` is the remaining distance.
void CharacterLocomotion::CountWait(float left, float speed) {
  constexpr float kAdvance = 0.3f, kFree = 1.6f;
  if (std::abs(left - left_) < kAdvance || left > left_) {
    waited_ = std::min(waited_ + FrameSeconds(), kLongestWait);
  } else {
    left_ = left;
    const float free = DistanceTo(&CharacterLocomotion::IsObstacle),
                past = waited_ < kLongestWait ? DistanceTo(&CharacterLocomotion::Stands) : free;
    const bool isFree = free > kFree * std::max(speed / WalkSpeed, 1.f);
    if (past > 1) waited_ = isFree ? 0 : std::min(waited_, kSecondsUntilSqueezed);
  }
}

// Returns whether the character needs a new path: another one stands on the present path, or it is too far
// away after it went round others. It can't simply return to the path, because a wall may be in between. The
// check is slow, so it is made only every 0.4 seconds.
bool CharacterLocomotion::HasStrayedFrom(const Path& path) {
  constexpr double kSecondsBetweenLooks = 0.4;
  if (GameClock().IsBefore(nextLook_)) return false;
  nextLook_ = GameClock().now + kSecondsBetweenLooks;
  float fraction = 0;
  const Vec3 here = Self().WorldPosition();
  return WhoStandsOn(path) ||
         glm::length(Level(path.FindClosestPoint(here, fraction) - here)) > CorrectionDistance;
}

bool CharacterLocomotion::Steer(const Path& path, float speed) {
  Vec3 position = Self().WorldPosition();
  float fraction = 0;
  const Vec3 onPath = path.FindClosestPoint(position, fraction);
  const auto towards = [&](float distance) {
    return DirectionOf(Level(path.GetPointAtFraction(fraction + path.FractionOf(distance)) - position));
  };
  const Vec3 ahead = towards(DirectionTargetDistance);
  Course course{ahead};
  course.secondsFree = SecondsFree(course.heading * speed, true);
  const bool isFree = course.secondsFree >= kForesight;
  if (!isFree) {
    course = FindCourse(ahead, towards(kDetour), speed);
    AskForRoom(path, speed, waited_ > kPatience);
  }
  if (course.heading != Vec3(0)) TurnTowards(course.heading);

  const float secondsFree = std::min(course.secondsFree, SecondsFree(Self().Forward() * speed));
  freedom_ = MoveTowards(freedom_, std::clamp(secondsFree / kSecondsToYield - 1, 0.f, 1.f),
                         FrameSeconds() / kSecondsToYield);
  SetCurrentSpeed(speed * freedom_);

  const float left = std::max(glm::distance(position, end_), (1 - fraction) * path.Length());
  CountWait(left + glm::length(Level(onPath - position)), speed);
  const bool isNearEnd = left < SmoothStopDistance * std::max(speed / WalkSpeed, 1.f);
  if (isNearEnd || (isFree && glm::length(Level(onPath - position)) > CorrectionDistance))
    position = Mix(position, onPath, kPullToPath);
  if (!isFree)  // keeps a character out of the walls while it goes round others
    position = World::Current().Get<Navigation>().NearestPoint(position, kNearEnd).value_or(position);
  Self().SetWorldPosition({position.x, onPath.y, position.z});
  return !isNearEnd;
}

}  // namespace Vantorel::Museum
