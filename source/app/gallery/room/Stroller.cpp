/*
 * Walks a character along a path and lets it look at things nearby. WalkTo stores the corners of
 * the path, and OnFrame uses them up from the front until none is left. Speed, height, rotation
 * and gaze change by limited steps per second, so the movement doesn't depend on the frame rate.
 */
#include "app/gallery/room/Stroller.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"

namespace App {

using namespace Engine;

namespace {

constexpr float kSpeed = 2.2f, kAcceleration = 8;
constexpr float kTurnRate = 540, kClimbRate = 2;  // degrees per second, and units per second
constexpr float kSightRange = 3.5f, kGlanceRate = 2;
constexpr Vec3 kWithoutHeight{1, 0, 1};

// Keeps the given height if there is no ground within one unit.
float GroundHeightNear(Vec3 position) {
  constexpr float kMaxDistanceToGround = 1;
  return World::Current().Get<Navigation>().NearestPoint(position, kMaxDistanceToGround).value_or(position).y;
}

}  // namespace

// If there is no path, the character continues on its old one. Otherwise the new corners replace
// the old, and the result is the path's end, which can differ from the destination.
Stroller::ReachablePoint Stroller::WalkTo(Vec3 destination) {
  const auto path = World::Current().Get<Navigation>().FindPath(Self().WorldPosition(), destination);
  if (path.empty()) return std::nullopt;
  corners_.assign(path.begin(), path.end());
  return path.back();
}

void Stroller::OnFrame() {
  const auto seconds = static_cast<float>(GameClock().delta);
  // Full speed takes 2.2 / 8 = 0.275 seconds. After the last corner the speed sinks just as
  // gradually, for the animator only.
  speed_ = MoveTowards(speed_, IsWalking() ? kSpeed : 0, kAcceleration * seconds);
  animator->SetNumber("speed", speed_);
  if (IsWalking()) WalkTowardsNextCorner(seconds);

  look->position = sight->WorldPosition();
  const bool isInRange = glm::distance(look->position, Self().WorldPosition()) < kSightRange;
  // The gaze needs half a second to turn fully to the target or away from it.
  look->weight = MoveTowards(look->weight, isInRange ? 1.f : 0.f, kGlanceRate * seconds);
}

// Moves the character towards the next corner of the path. There can be stairs between two corners, so the
// height is taken from the ground below the character.
void Stroller::WalkTowardsNextCorner(float seconds) {
  const Vec3 position = Self().WorldPosition();
  const Vec3 offsetToCorner = (corners_.front() - position) * kWithoutHeight;
  const Vec3 cornerAtSameHeight = position + offsetToCorner;
  Vec3 newPosition = MoveTowards(position, cornerAtSameHeight, speed_ * seconds);
  // Relies on MoveTowards returning exactly its target once the step is long enough.
  if (newPosition == cornerAtSameHeight) corners_.pop_front();
  const bool hasReachedDestination = corners_.empty();
  const float groundHeight = GroundHeightNear(newPosition);
  // At the destination no later frame would correct the height, so it is set at once.
  newPosition.y =
      hasReachedDestination ? groundHeight : MoveTowards(newPosition.y, groundHeight, kClimbRate * seconds);
  Self().SetWorldPosition(newPosition);
  RotateTowardsDirection(offsetToCorner, seconds);
}

void Stroller::RotateTowardsDirection(Vec3 direction, float seconds) {
  // Directly above or below a corner there is no direction to look in, so the rotation stays.
  if (DirectionOf(direction) == Vec3(0)) return;
  const Quat rotation = LookAlong(direction);
  Self().SetWorldRotation(RotateTowards(Self().WorldRotation(), rotation, kTurnRate * seconds));
}

}  // namespace App
