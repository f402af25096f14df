#include "museum/world/characters/animation/ArmsLength.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "engine/space/RayCast.h"
#include "museum/world/Axes.h"
#include "museum/world/furnishing/Budging.h"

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

// The furniture whose middle is nearest to a place in it, unless one walks on it.
SpaceNode* FurnitureAt(Vec3 place) {
  constexpr float kHigh = 10;
  SpaceNode* nearest = nullptr;
  const auto distance = [&](const SpaceNode& thing) {
    return glm::distance(Level(BoxOf(thing).Centre()), Level(place));
  };
  for (const RayHit& hit :
       CastRayThrough({place + kHigh * kUp, -kUp}, 2 * kHigh, MaskOf(ObjectPlacement::kLayer))) {
    SpaceNode& thing = hit.collider->Self();
    if ((thing.Get<NavObstacle>() || Hangs(thing)) && (!nearest || distance(thing) < distance(*nearest)))
      nearest = &thing;
  }
  return nearest;
}

// The nearest that there is of it. What is about as wide as it is deep is round, more often than not.
// What towers above her is slimmer where she stands: a tree has a trunk, and stairs lie across a corner.
Vec3 EdgeOf(const SpaceNode& thing, Vec3 here) {
  constexpr float kRound = 1.25f, kTall = 2.5f, kSlimmer = 0.8f;
  const Box box = BoxOf(thing);
  const Vec3 size = box.Size(), outwards = Level(here - box.Centre());
  const float radius = std::min(size.x, size.z) / 2;
  const bool isRound = std::max(size.x, size.z) < 2 * radius * kRound && glm::length(outwards) > radius;
  const bool towers = std::min(size.y, 2 * radius) > kTall;
  return isRound ? Level(box.Centre()) + DirectionOf(outwards) * radius * (towers ? kSlimmer : 1)
                 : box.ClosestPoint(here);
}

// A little nearer to things than walkers go, but not in a wall.
bool HasRoomAt(Vec3 place) {
  constexpr float kReach = 2, kNearer = 0.25f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kReach);
  return nearest && glm::distance(Level(*nearest), Level(place)) < kNearer;
}

}  // namespace

void ArmsLength::OnCreate() {
  locomotion_ = Self().Get<CharacterLocomotion>();
  animator_ = Self().Get<Animator>();
  feet_ = Self().Get<Footwork>();
}

std::optional<ArmsLength::Approach> ArmsLength::ApproachTo(Vec3 thing, const std::string& animation) const {
  constexpr float kFarthest = 1.3f;                   // what stands further away is something else
  constexpr float kWorthTheWay = 1.9f, kBriskly = 2;  // for what she has come for
  constexpr float kSmall = 1.3f;
  const Vec3 here = Self().WorldPosition();
  const SpaceNode* furniture = FurnitureAt(thing);
  if (!furniture) return std::nullopt;
  const Box box = BoxOf(*furniture);
  const float reaches = reach.at(animation);
  if (IsRepair(animation) &&
      std::max(box.Size().x, box.Size().z) < kSmall) {  // from beside it, where both are seen
    const Vec3 middle = Level(box.Centre());
    const float sign = glm::dot(here - middle, kViewRight) < 0 ? -1.f : 1.f;
    for (const Vec3 side : {sign * kViewRight, -sign * kViewRight}) {
      const Vec3 place = Level(EdgeOf(*furniture, middle + 2.f * side)) + side * reaches;
      const float way = glm::distance(Level(here), place);
      if (way < kWorthTheWay && HasRoomAt(place)) return Approach{place - Level(here), -side, way / kBriskly};
    }
  }
  const Vec3 apart = Level(EdgeOf(*furniture, here) - here);
  const float distance = glm::length(apart), way = std::max(distance - reaches, 0.f);
  if (IsRepair(animation) ? way >= kWorthTheWay : distance >= kFarthest) return std::nullopt;
  const Vec3 towards = DirectionOf(distance > 0 ? apart : Level(thing - here));
  return Approach{towards * way, towards, way / (IsRepair(animation) ? kBriskly : kSpeed)};
}

float ArmsLength::StepUp(Vec3 thing, const std::string& animation) {
  constexpr double kSecondsToBegin = 1;
  const auto approach = ApproachTo(thing, animation);
  SpaceNode* furniture = approach ? FurnitureAt(thing) : nullptr;
  thing_ = furniture ? furniture->Get<ObjectPlacement>() : nullptr;
  place_ = thing;
  animation_ = animation;
  goal_ = approach ? approach->step : Vec3(0);
  leavesAt_ = GameClock().now + kSecondsToBegin;
  const float seconds = approach ? approach->seconds : 0;
  speed_ = std::max(kSpeed, seconds > 0 ? glm::length(goal_) / seconds : 0);
  return seconds;
}

void ArmsLength::Strike() {
  if (!thing_) return;
  const Vec3 here = Self().WorldPosition() + offset_;
  Budging::Strike(*thing_, {animation_, BoxOf(thing_->Self()), here, EdgeOf(thing_->Self(), here)});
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
  if (left > 0 && feet_) feet_->LeaveToClips();
  const Vec3 moved = (goal_ - offset_) * (arrives ? 1 : step / left);
  offset_ = arrives ? goal_ : offset_ + moved;
  if (shadow) shadow->FloorOffset += moved;
  shift_ = glm::inverse(Self().WorldRotation()) * offset_;
  body->SetLocalPosition(body->LocalPosition() + shift_);
}

void ArmsLength::MakeRoom() {
  const auto approach = ApproachTo(place_, animation_);
  if (!approach) return;
  if (IsRepair(animation_) || glm::length(approach->step) < glm::length(goal_)) goal_ = approach->step;
}

void ArmsLength::StepBack() {
  if (body && shift_ != Vec3(0))
    body->SetLocalPosition(body->LocalPosition() - std::exchange(shift_, Vec3(0)));
}

}  // namespace Vantorel::Museum
