#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/CharacterLocomotion.h"

// How those who walk keep clear of the others.

namespace Vantorel::Museum {

using namespace Engine;

namespace {

std::optional<Vec3> FloorAt(Vec3 place) {
  constexpr float kReach = 0.5f, kSlack = 0.1f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kReach);
  return nearest && glm::length(Level(*nearest - place)) < kSlack ? nearest : std::nullopt;
}

}  // namespace

CharacterLocomotion::Course CharacterLocomotion::FindCourse(Vec3 heading, float speed) const {
  constexpr std::array kTurns{0.f,  12.f,  -12.f, 25.f,  -25.f, 40.f,  -40.f,
                              60.f, -60.f, 85.f,  -85.f, 120.f, -120.f};
  constexpr float kRightAngle = 90, kCostOfChange = 0.5f, kCostOfTouching = 2.5f;
  constexpr float kStep = 0.5f;
  Course best{heading};
  float least = std::numeric_limits<float>::max();
  for (const float turn : kTurns) {
    const Vec3 turned = TurnAbout(kUp, turn) * heading;
    const Course course{turned, SecondsFree(turned * speed)};
    const float cost =
        (std::abs(turn) + kCostOfChange * DegreesBetween(turned, Self().Forward())) / kRightAngle +
        kCostOfTouching * (1 - course.secondsFree / kForesight);
    if (cost >= least || !FloorAt(Self().WorldPosition() + turned * kStep)) continue;
    least = cost;
    best = course;
  }
  return best;
}

float CharacterLocomotion::SecondsFree(Vec3 velocity) const {
  constexpr float kStorey = 1.5f;
  float seconds = kForesight;
  bool isLater = true;  // than the others, when all stand in one place
  for (const CharacterLocomotion* other : Running()) {
    if (other == this) isLater = false;
    const Vec3 apart = other->Self().WorldPosition() - Self().WorldPosition();
    if (other == this || !other->IsInTheWay() || std::abs(apart.y) > kStorey) continue;
    seconds = std::min(seconds, SecondsUntilTouch(*other, Level(apart), velocity, isLater));
  }
  return seconds;
}

float CharacterLocomotion::SecondsUntilTouch(const CharacterLocomotion& other, Vec3 apart, Vec3 velocity,
                                             bool isLater) const {
  const float reach = DistanceKeptFrom(other), gap = glm::dot(apart, apart) - reach * reach;
  if (gap < 0) {  // whoever is behind lets the other go
    constexpr float kAbreast = 1e-3f;
    const float ahead = glm::dot(apart, velocity);
    return ahead > kAbreast || (ahead > -kAbreast && isLater) ? 0 : kForesight;
  }
  const Vec3 approach = velocity - other.Self().Forward() * other.speed_;
  const float towards = glm::dot(apart, approach), speedSquared = glm::dot(approach, approach);
  const float depth = towards * towards - speedSquared * gap;
  return towards > 0 && depth > 0 ? (towards - std::sqrt(depth)) / speedSquared : kForesight;
}

bool CharacterLocomotion::IsInTheWay() const {
  return IsAlive() && (!look_ || look_->Opacity() > 0);
}

float CharacterLocomotion::DistanceKeptFrom(const CharacterLocomotion& other) const {
  return std::min(kLongestWait - waited_, 1.f) * (BodyRadius + other.BodyRadius);
}

bool CharacterLocomotion::IsTakenBy(const CharacterLocomotion& other, Vec3 place, float elbowRoom) const {
  constexpr float kHeadAbove = 0.8f;
  return &other != this && other.IsInTheWay() &&
         HideEachOther((other.End() - place) / elbowRoom, kHeadAbove) &&
         (other.Idle() || glm::distance(other.Self().WorldPosition(), other.End()) <
                              glm::distance(Self().WorldPosition(), place));
}

const CharacterLocomotion* CharacterLocomotion::WhoTakes(Vec3 place, float elbowRoom) const {
  const auto found = std::ranges::find_if(
      Running(), [&](const CharacterLocomotion* other) { return IsTakenBy(*other, place, elbowRoom); });
  return found == Running().end() ? nullptr : *found;
}

const CharacterLocomotion* CharacterLocomotion::WhoIsAt(Vec3 place) const {
  const auto isThere = [&](const CharacterLocomotion* other) {
    return other != this && other->IsInTheWay() &&
           glm::distance(other->Self().WorldPosition(), place) < DistanceKeptFrom(*other);
  };
  const auto found = std::ranges::find_if(Running(), isThere);
  return found == Running().end() ? nullptr : *found;
}

Vec3 CharacterLocomotion::FreePlace(Vec3 wanted, float elbowRoom) const {
  constexpr float kBeside = 1.1f, kBehind = 1.5f;
  const CharacterLocomotion* other = WhoTakes(wanted, elbowRoom);
  if (!other) return wanted;
  const Vec3 aside = DirectionOf({kViewAxis.z, 0, -kViewAxis.x}) * kBeside,
             behind = DirectionOf(Level(kViewAxis)) * kBehind;
  for (const float rows : {0.f, 1.f, -1.f}) {
    for (const float steps : {1.f, -1.f, 2.f, -2.f}) {
      const auto place = FloorAt(other->End() + aside * steps + behind * rows);
      if (place && !WhoTakes(*place, elbowRoom)) return *place;
    }
  }
  if (elbowRoom > 1) return FreePlace(wanted);
  return FloorAt(other->End() - behind / 2.f).value_or(wanted);  // rather before him than within
}

}  // namespace Vantorel::Museum
