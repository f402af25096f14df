/*
 * Lets walking characters steer round one another and makes standing ones step aside. FindCourse
 * compares several directions by the seconds until a collision, which SecondsFree takes from
 * SecondsUntilTouch. AskForRoom looks for idle characters on the path and calls their MakeWay,
 * which starts LetPast as a routine: step aside, wait, go back. The last functions tell whether a
 * place is taken and find a free one. Characters find each other through the shared list
 * Running(), and waited_ reduces the distance that they keep.
 */
#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/CharacterLocomotion.h"

// How those who walk keep clear of the others.

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Accepts the nearest floor point only if it is less than 0.1 away horizontally, so a place beyond
// the edge of the floor yields nothing. The larger search radius leaves room for a difference in
// height.
std::optional<Vec3> FloorAt(Vec3 place) {
  constexpr float kReach = 0.5f, kSlack = 0.1f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kReach);
  return nearest && glm::length(Level(*nearest - place)) < kSlack ? nearest : std::nullopt;
}

}  // namespace

CharacterLocomotion::Course CharacterLocomotion::FindCourse(Vec3 ahead, Vec3 farAhead, float speed) const {
  constexpr std::array kTurns{0.f,  12.f,  -12.f, 25.f,  -25.f, 40.f,  -40.f,
                              60.f, -60.f, 85.f,  -85.f, 120.f, -120.f};
  constexpr float kRightAngle = 90, kCostOfChange = 0.5f, kCostOfTouching = 1.6f;
  constexpr float kStep = 0.5f;
  const auto isFloor = [&](Vec3 step) { return FloorAt(Self().WorldPosition() + step).has_value(); };
  const Vec3 heading = isFloor(farAhead * kStep) && isFloor(farAhead * 2.f * kStep) ? farAhead : ahead;
  Course best{heading};
  float least = std::numeric_limits<float>::max();
  for (const float turn : kTurns) {
    const Vec3 turned = TurnAbout(kUp, turn) * heading;
    const Course course{turned, SecondsFree(turned * speed)};
    // Turning by 90 degrees costs 1, and a change from the present facing costs half as much
    // again. For a character who already faces the heading, a free course at 40 degrees costs (40
    // + 20) / 90 = 0.67 and beats going straight into somebody, which costs 1.6. A free course at
    // 120 degrees costs 2 and loses.
    const float cost =
        (std::abs(turn) + kCostOfChange * DegreesBetween(turned, Self().Forward())) / kRightAngle +
        kCostOfTouching * (1 - course.secondsFree / kForesight);
    // On equal cost the earlier entry of kTurns stays. The floor is looked up only for courses
    // that would win.
    if (cost >= least || !isFloor(turned * kStep)) continue;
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
    // Others listed before this character are compared with isLater true, those after it with
    // false. So exactly one of each pair counts as the later one.
    if (other == this) isLater = false;
    const Vec3 apart = other->Self().WorldPosition() - Self().WorldPosition();
    if (other == this || !other->IsInTheWay() || std::abs(apart.y) > kStorey) continue;
    seconds = std::min(seconds, SecondsUntilTouch(*other, Level(apart), velocity, isLater));
  }
  return seconds;
}

float CharacterLocomotion::SecondsUntilTouch(const CharacterLocomotion& other, Vec3 apart, Vec3 velocity,
                                             bool isLater) const {
  constexpr float kAtTheLastMoment = 1.1f;
  const float reach = DistanceKeptFrom(other), gap = glm::dot(apart, apart) - reach * reach;
  if (gap < 0) {  // whoever is behind lets the other go
    // The two already overlap. A result of 0 makes this character wait if the other is ahead,
    // while the one in front may go on. If neither is ahead, isLater decides, or both would wait.
    constexpr float kAbreast = 1e-3f;
    const float ahead = glm::dot(apart, velocity);
    return ahead > kAbreast || (ahead > -kAbreast && isLater) ? 0 : kForesight;
  }
  if (glm::dot(apart, velocity) <= 0) return kForesight;  // who comes from behind takes care
  const Vec3 approach = velocity - other.Self().Forward() * other.speed_;
  const float towards = glm::dot(apart, approach), speedSquared = glm::dot(approach, approach);
  // Finds when the distance between two bodies in straight motion shrinks to reach. With the other
  // 3 units ahead, a reach of 1 and an approach speed of 2, gap is 8, towards is 6 and depth is 36
  // - 32 = 4. The result is (6 - 2) / 4 = 1 second.
  const float depth = towards * towards - speedSquared * gap;
  // Two equal velocities give towards = 0, so this also prevents a division by zero below. A
  // negative depth means that they pass without touching.
  if (towards <= 0 || depth <= 0) return kForesight;
  const float seconds = (towards - std::sqrt(depth)) / speedSquared;
  // Of two who meet only one goes round the other, or both would step to the same side.
  const bool hasRightOfWay =
      !isLater && !other.Idle() && !other.isTurningRound_ && glm::dot(apart, other.Self().Forward()) < 0;
  return hasRightOfWay && seconds > kAtTheLastMoment ? kForesight : seconds;
}

bool CharacterLocomotion::IsInTheWay() const {
  return IsAlive() && (!look_ || look_->Opacity() > 0);
}

float CharacterLocomotion::DistanceKeptFrom(const CharacterLocomotion& other) const {
  constexpr float kShoulders = 0.75f;
  // The distance shrinks from the full sum of the radii to three quarters of it as waited_
  // approaches kSecondsUntilSqueezed. From kLongestWait on it is 0. Then WhoIsAt finds nobody and
  // SecondsUntilTouch no collision, so a blocked walker can pass through the others.
  const float squeezed = std::clamp(1 - (kSecondsUntilSqueezed - waited_) / kSecondsToSqueeze, 0.f, 1.f);
  const float share = waited_ < kLongestWait ? Mix(1.f, kShoulders, squeezed) : 0;
  return share * (BodyRadius + other.BodyRadius);
}

// The result is in units of both radii together, so 1 means that the bodies touch. If nobody meets
// the condition, it is the largest float.
float CharacterLocomotion::DistanceTo(bool (CharacterLocomotion::*are)() const) const {
  float nearest = std::numeric_limits<float>::max();
  for (const CharacterLocomotion* other : Running()) {
    if (other == this || !(other->*are)()) continue;
    nearest = std::min(nearest, glm::distance(other->Self().WorldPosition(), Self().WorldPosition()) /
                                    (BodyRadius + other->BodyRadius));
  }
  return nearest;
}

void CharacterLocomotion::AskForRoom(const Path& path, float speed, bool isStuck) {
  constexpr float kSoon = 1, kMargin = 0.1f, kStride = 0.5f, kOutOfDoor = 1.2f;
  for (CharacterLocomotion* other : Running()) {
    const Vec3 there = other->Self().WorldPosition();
    const float reach = BodyRadius + other->BodyRadius;
    if (other == this || !other->Idle() || !other->IsInTheWay() ||
        glm::distance(there, Self().WorldPosition()) > reach + kSoon * speed)
      continue;
    float fraction = 0;
    const Vec3 onPath = path.FindClosestPoint(there, fraction);
    const Vec3 heading = DirectionOf(Level(path.GetForwardDirectionAtFraction(fraction, kStride)));
    if (heading == Vec3(0) || glm::length(Level(there - onPath)) > reach) continue;
    const Vec3 beside = Vec3(heading.z, 0, -heading.x) * (reach + kMargin);
    // No floor on either side means a narrow passage. There an idle character is asked before the
    // walker is stuck, and is sent to a place 1.2 further along the path.
    const bool isInDoor = !FloorAt(there + beside) && !FloorAt(there - beside);
    if (isStuck || (isInDoor && !other->IsMakingWay()))
      other->MakeWay(*this, onPath + heading * (isInDoor ? kOutOfDoor : 0), heading);
  }
}

// On the side where she stands already, if she can. Who has stepped aside for one may have to for the next.
void CharacterLocomotion::MakeWay(const CharacterLocomotion& walker, Vec3 onPath, Vec3 heading) {
  constexpr float kElbows = 0.2f;
  if (steps_ > 0 || (animation_ && (!animation_->Idle() || animation_->IsSitting()))) return;
  const Vec3 right = Vec3(heading.z, 0, -heading.x) * (BodyRadius + walker.BodyRadius + kElbows);
  const float side = glm::dot(Self().WorldPosition() - onPath, right) < 0 ? -1 : 1;
  for (const float further : {0.f, 0.5f, -0.5f, -1.2f}) {
    for (const float there : {side, -side}) {
      const auto place = FloorAt(onPath + right * there + heading * further);
      if (!place || WhoIsAt(*place)) continue;
      // If a character is asked again while still away, the first home is kept. Otherwise each
      // request would move its home further away.
      const Vec3 home = IsMakingWay() ? reserved_.value_or(Self().WorldPosition()) : Self().WorldPosition();
      way_.Stop();
      way_ = World::Current().routines.Start(LetPast(walker, heading, *place, home));
      return;
    }
  }
}

Routine CharacterLocomotion::LetPast(Ref<const CharacterLocomotion> walker, Vec3 heading, Vec3 aside,
                                     Vec3 home) {
  constexpr float kPast = 0.6f, kNear = 1.5f;
  // Hides the constant of the same name that DistanceKeptFrom uses.
  constexpr double kLongestWait = 4;
  constexpr int kTriesToReturn = 2;
  reserved_ = home;
  co_await StepTo(aside);
  const auto mayReturn = [&] {
    const bool isPast =
        !walker || walker->Idle() || glm::dot(walker->Self().WorldPosition() - home, heading) > kPast;
    return isPast && std::ranges::none_of(Running(), [&](const CharacterLocomotion* other) {
             return other != this && !other->Idle() &&
                    glm::distance(other->Self().WorldPosition(), home) < kNear;
           });
  };
  const double end = GameClock().now + kLongestWait;
  co_await Until([&] { return mayReturn() || !GameClock().IsBefore(end); });
  const auto isTaken = [&] {
    const CharacterLocomotion* other = WhoIsAt(home);
    return other && other->Idle();
  };
  // She stays there if somebody has come to stand between.
  for (int i = 0; i < kTriesToReturn && Self().WorldPosition() != home && !isTaken(); ++i)
    co_await StepTo(home);
  reserved_.reset();
}

// Sideways or backwards, and not into anybody.
Routine CharacterLocomotion::StepTo(Vec3 place) {
  constexpr float kPace = 1.6f, kSoon = 0.1f;
  constexpr double kLongest = 1.5;
  const double end = GameClock().now + kLongest;
  // Gives up after 1.5 seconds, which at this pace is about 2.4 units. The exact comparison relies
  // on MoveTowards ending on the place itself.
  while (GameClock().IsBefore(end) && Self().WorldPosition() != place) {
    const Vec3 here = Self().WorldPosition();
    const bool isFree = SecondsFree(DirectionOf(Level(place - here)) * kPace) > kSoon;
    if (isFree)
      Self().SetWorldPosition(MoveTowards(here, place, kPace * static_cast<float>(GameClock().delta)));
    StepOnTheSpot(isFree ? kPace : 0);
    co_await NextFrame{};
  }
  StepOnTheSpot(0);
}

bool CharacterLocomotion::IsTakenBy(const CharacterLocomotion& other, Vec3 place, float elbowRoom) const {
  constexpr float kHeadAbove = 0.8f;
  // A larger elbowRoom shrinks the offset, so places further apart still count as hiding each
  // other. Somebody who is still walking takes the place only with a shorter way left than this
  // character has.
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
  // Tries twelve places around the end position of the other: first beside it, then one row
  // further from the camera, then one row nearer.
  for (const float rows : {0.f, 1.f, -1.f}) {
    for (const float steps : {1.f, -1.f, 2.f, -2.f}) {
      const auto place = FloorAt(other->End() + aside * steps + behind * rows);
      if (place && !WhoTakes(*place, elbowRoom)) return *place;
    }
  }
  // The second try uses the default elbowRoom. That default must not be above 1, or this would
  // call itself without end.
  if (elbowRoom > 1) return FreePlace(wanted);
  return FloorAt(other->End() - behind / 2.f).value_or(wanted);  // rather before him than within
}

}  // namespace Vantorel::Museum
