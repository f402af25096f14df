#include "museum/world/characters/animation/ArmsLength.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/scene/World.h"
#include "engine/space/RayCast.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kSpeed = 1.3f;

// Without the floor around it, on which its shadow lies. One walks under what hangs on a wall.
Box BoxOf(const SpaceNode& thing) {
  if (const auto* solid = thing.Get<NavObstacle>())
    return Box::Around(solid->centre, solid->size).Transformed(thing.ToWorld());
  const auto& whole = *thing.Get<BoxCollider>();
  return Box::Around(whole.centre, whole.size).Transformed(thing.ToWorld());
}

bool Hangs(const SpaceNode& thing) {
  const auto* whole = thing.Get<BoxCollider>();
  return whole && whole->size.y > std::min(whole->size.x, whole->size.z);
}

// The furniture at a place, unless one walks on it.
SpaceNode* FurnitureAt(Vec3 place) {
  constexpr float kHigh = 10;
  for (const RayHit& hit :
       CastRayThrough({place + kHigh * kUp, -kUp}, 2 * kHigh, MaskOf(ObjectPlacement::kLayer))) {
    SpaceNode& thing = hit.collider->Self();
    if (thing.Get<NavObstacle>() || Hangs(thing)) return &thing;
  }
  return nullptr;
}

// The nearest that there is of it. What is about as wide as it is deep is round, more often than not.
Vec3 EdgeOf(const SpaceNode& thing, Vec3 here) {
  constexpr float kRound = 1.25f;
  const Box box = BoxOf(thing);
  const Vec3 size = box.Size(), outwards = Level(here - box.Centre());
  const float radius = std::min(size.x, size.z) / 2;
  const bool isRound = std::max(size.x, size.z) < 2 * radius * kRound && glm::length(outwards) > radius;
  return isRound ? Level(box.Centre()) + DirectionOf(outwards) * radius : box.ClosestPoint(here);
}

}  // namespace

void ArmsLength::OnCreate() {
  locomotion_ = Self().Get<CharacterLocomotion>();
  animator_ = Self().Get<Animator>();
}

std::optional<ArmsLength::Approach> ArmsLength::ApproachTo(Vec3 thing, const std::string& animation) const {
  constexpr float kFarthest = 1.3f;  // what stands further away is something else
  constexpr float kWorthARun = 2.2f;
  constexpr float kMostSeconds = 0.5f;  // she hurries if need be
  const Vec3 here = Self().WorldPosition();
  const SpaceNode* furniture = FurnitureAt(thing);
  const Vec3 apart = furniture ? Level(EdgeOf(*furniture, here) - here) : Vec3(0);
  const float distance = glm::length(apart), way = std::max(distance - reach.at(animation), 0.f);
  if (!furniture || distance >= (IsPush(animation) ? kWorthARun : kFarthest)) return std::nullopt;
  return Approach{DirectionOf(apart) * way, std::min(way / kSpeed, kMostSeconds)};
}

float ArmsLength::StepUp(Vec3 thing, const std::string& animation) {
  constexpr float kHeaviest = 5;  // what is larger doesn't budge
  constexpr double kSecondsToBegin = 1;
  const auto approach = ApproachTo(thing, animation);
  SpaceNode* furniture = approach ? FurnitureAt(thing) : nullptr;
  const bool gives = furniture && glm::length(BoxOf(*furniture).Size()) < kHeaviest;
  thing_ = gives ? furniture->Get<ObjectPlacement>() : nullptr;
  place_ = thing;
  animation_ = animation;
  goal_ = approach ? approach->step : Vec3(0);
  leavesAt_ = GameClock().now + kSecondsToBegin;
  const float seconds = approach ? approach->seconds : 0;
  speed_ = std::max(kSpeed, seconds > 0 ? glm::length(goal_) / seconds : 0);
  return seconds;
}

void ArmsLength::Strike() {
  constexpr double kSeconds = 0.4;
  static constexpr Vec3 kSquash{0.05f, -0.1f, 0.05f};
  if (!thing_ || !thing_->VisualsEnabled()) return;
  Animate(*thing_, 0.f, 1.f, kSeconds, [&body = thing_->Body()](float share) {
    body.SetLocalScale(Vec3(1) + kSquash * PunchOffset(share, 2, 0.7f));
  });
}

void ArmsLength::OnLateFrame() {
  constexpr double kSecondsBetweenTwo = 0.4;
  if (goal_ == Vec3(0) && offset_ == Vec3(0)) return;
  if (IsAtWork()) {
    leavesAt_ = std::max(leavesAt_, GameClock().now + kSecondsBetweenTwo);
    MakeRoom();
  }
  if (!GameClock().IsBefore(leavesAt_)) {
    goal_ = Vec3(0);
    speed_ = kSpeed;
  }

  const float left = glm::distance(offset_, goal_), step = speed_ * static_cast<float>(GameClock().delta);
  const bool arrives = left <= step;
  if (left > 0 && locomotion_->Idle()) locomotion_->StepOnTheSpot(arrives ? 0 : speed_ / kSpeed);
  const Vec3 moved = (goal_ - offset_) * (arrives ? 1 : step / left);
  offset_ = arrives ? goal_ : offset_ + moved;
  if (shadow) shadow->FloorOffset += moved;
  shift_ = glm::inverse(Self().WorldRotation()) * offset_;
  body->SetLocalPosition(body->LocalPosition() + shift_);
}

void ArmsLength::MakeRoom() {
  const auto approach = ApproachTo(place_, animation_);
  if (approach && glm::length(approach->step) < glm::length(goal_)) goal_ = approach->step;
}

void ArmsLength::StepBack() {
  if (body && shift_ != Vec3(0))
    body->SetLocalPosition(body->LocalPosition() - std::exchange(shift_, Vec3(0)));
}

}  // namespace Vantorel::Museum
