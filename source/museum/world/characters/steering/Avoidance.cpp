#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

// The part of CharacterLocomotion that lets walking characters avoid others.

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kStorey = 1.5f;

std::optional<Vec3> FloorAt(Vec3 place) {
  constexpr float kReach = 0.5f, kSlack = 0.1f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kReach);
  return nearest && glm::length(Level(*nearest - place)) < kSlack ? nearest : std::nullopt;
}

std::optional<Path> ThroughAll(const std::vector<Vec3>& bends) {
  constexpr float kSlack = 0.1f;
  std::vector<Vec3> way;
  for (size_t i = 1; i < bends.size(); ++i) {
    const auto leg = Path::GetNavmeshPath(bends[i - 1], bends[i], true);
    if (!leg || glm::distance(leg->Waypoints().back(), bends[i]) > kSlack) return std::nullopt;
    way.insert(way.end(), leg->Waypoints().begin(), leg->Waypoints().end());
  }
  return Path(std::move(way));
}

}  // namespace

const CharacterLocomotion* CharacterLocomotion::WhoStandsOn(const Path& path) const {
  constexpr float kSlack = 0.95f, kPatienceOfOthers = 0.5f;
  const Vec3 here = Self().WorldPosition();
  float mine = 0, least = 1;
  path.FindClosestPoint(here, mine);
  const CharacterLocomotion* first = nullptr;
  for (const CharacterLocomotion* other : Running()) {
    const bool waitsForUs = GivesWayTo(*other) && other->speed_ == 0 && other->waited_ > kPatienceOfOthers;
    const float reach = kSlack * (BodyRadius + other->BodyRadius);
    const Vec3 there = other->Self().WorldPosition();
    if (!Minds(*other) || !(other->Idle() || waitsForUs) || glm::length(AsSeen(there - here)) < reach)
      continue;
    float fraction = 0;
    const Vec3 nearest = path.FindClosestPoint(there, fraction);
    if (fraction <= mine || fraction >= least || std::abs(nearest.y - there.y) > kStorey ||
        glm::length(AsSeen(nearest - there)) > reach)
      continue;
    least = fraction;
    first = other;
  }
  return first;
}

bool CharacterLocomotion::HasClearPathTo(Vec3 place, const std::vector<Vec3>& taken) const {
  constexpr float kStep = 0.5f, kHeadAbove = 1.4f;
  const auto way = Path::GetNavmeshPath(Self().WorldPosition(), place, true);
  const auto passes = [&](Vec3 there) {
    float fraction = 0;
    const Vec3 apart = way->FindClosestPoint(there, fraction) - there;
    return fraction > 0 && HideEachOther(apart, kHeadAbove);
  };
  const auto comesNear = [&](const CharacterLocomotion* other) {
    if (!Minds(*other)) return false;
    const Vec3 here = other->Self().WorldPosition();
    const Path theirs = Path::GetNavmeshPath(here, other->End(), true).value_or(Path({here}));
    for (float gone = 0; gone <= theirs.Length(); gone += kStep) {
      if (passes(theirs.GetPointAtFraction(theirs.FractionOf(gone)))) return true;
    }
    return false;
  };
  return !way || (std::ranges::none_of(taken, passes) && std::ranges::none_of(Running(), comesNear));
}

Path CharacterLocomotion::LeadRoundOthers(Path path) const {
  constexpr int kMostOthers = 4;
  constexpr float kStride = 0.5f, kLongestDetour = 2;
  std::vector<Vec3> bends{Self().WorldPosition(), path.GetPointAtFraction(1)};
  const auto placeOf = [&](Vec3 place) {
    float fraction = 0;
    path.FindClosestPoint(place, fraction);
    return fraction;
  };
  for (int i = 0; i < kMostOthers; ++i) {
    const CharacterLocomotion* other = WhoStandsOn(path);
    if (!other) break;
    const float fraction = placeOf(other->Self().WorldPosition()), stride = path.FractionOf(kStride);
    const Vec3 heading = DirectionOf(
        Level(path.GetPointAtFraction(fraction + stride) - path.GetPointAtFraction(fraction - stride)));
    const auto next =
        std::find_if(bends.begin() + 1, bends.end() - 1, [&](Vec3 bend) { return placeOf(bend) > fraction; });
    float longest = path.Length() + kLongestDetour;
    std::optional<Path> best;
    std::vector<Vec3> itsBends;
    for (const float side : {1.f, -1.f}) {
      const std::vector<Vec3> round = PlacesBeside(*other, heading, side, *(next - 1), *next);
      std::vector<Vec3> tried(bends.begin(), next);
      tried.insert(tried.end(), round.begin(), round.end());
      tried.insert(tried.end(), next, bends.end());
      auto way = round.empty() ? std::nullopt : ThroughAll(tried);
      if (!way || way->Length() > longest) continue;
      longest = way->Length();
      best = std::move(way);
      itsBends = std::move(tried);
    }
    if (!best) break;
    path = std::move(*best);
    bends = std::move(itsBends);
  }
  return path;
}

std::vector<Vec3> CharacterLocomotion::PlacesBeside(const CharacterLocomotion& other, Vec3 heading,
                                                    float side, Vec3 before, Vec3 after) const {
  constexpr float kMargin = 1.1f, kNear = 1.5f;
  const Vec3 there = other.Self().WorldPosition();
  const auto at = [&](float degrees) {
    const Vec3 way = TurnAbout(kUp, side * degrees) * heading;
    return FloorAt(there + way * (kMargin * (BodyRadius + other.BodyRadius) / glm::length(AsSeen(way))));
  };
  const auto beside = at(90);
  if (!beside) return {};
  const float near = kNear * glm::distance(*beside, there);
  std::vector<Vec3> places{*beside};
  if (const auto nearer = at(145); nearer && glm::distance(before, there) > near)
    places.insert(places.begin(), *nearer);
  if (const auto further = at(35); further && glm::distance(after, there) > near) places.push_back(*further);
  return places;
}

CharacterLocomotion::Course CharacterLocomotion::FindCourse(Vec3 ahead, Vec3 farAhead, float speed) const {
  constexpr std::array kTurns{0.f,  12.f,  -12.f, 25.f,  -25.f, 40.f,  -40.f,
                              60.f, -60.f, 85.f,  -85.f, 120.f, -120.f};
  constexpr float kRightAngle = 90, kCostOfChange = 0.5f, kCostOfTouching = 1.3f, kCostOfPushing = 1;
  constexpr float kStep = 0.5f;
  const auto isFloor = [&](Vec3 step) { return FloorAt(Self().WorldPosition() + step).has_value(); };
  const Vec3 heading = isFloor(farAhead * kStep) && isFloor(farAhead * 2.f * kStep) ? farAhead : ahead;
  Course best{heading};
  float least = std::numeric_limits<float>::max();
  for (const float turn : kTurns) {
    const Vec3 turned = TurnAbout(kUp, turn) * heading;
    const Course course{turned, SecondsFree(turned * speed, true)};
    const float cost =
        (std::abs(turn) + kCostOfChange * DegreesBetween(turned, Self().Forward())) / kRightAngle +
        kCostOfTouching * (1 - course.secondsFree / kForesight) +
        (course.secondsFree > 0 ? 0 : kCostOfPushing);
    if (cost >= least || !isFloor(turned * kStep)) continue;
    least = cost;
    best = course;
  }
  return best;
}

float CharacterLocomotion::SecondsFree(Vec3 velocity, bool mayTurn) const {
  float seconds = kForesight;
  for (const CharacterLocomotion* other : Running()) {
    const Vec3 apart = other->Self().WorldPosition() - Self().WorldPosition();
    if (!Minds(*other) || std::abs(apart.y) > kStorey) continue;
    seconds = std::min(seconds, SecondsUntilTouch(*other, AsSeen(apart), AsSeen(velocity), mayTurn));
  }
  return seconds;
}

float CharacterLocomotion::SecondsUntilTouch(const CharacterLocomotion& other, Vec3 apart, Vec3 velocity,
                                             bool mayTurn) const {
  constexpr float kAtTheLastMoment = 0.7f, kStubborn = 0.2f;
  const float reach = DistanceKeptFrom(other), gap = glm::dot(apart, apart) - reach * reach;
  if (gap < 0) {  // The two touch already: the one behind waits for the other.
    constexpr float kAbreast = 1e-3f;
    const float ahead = glm::dot(apart, velocity);
    return ahead > kAbreast || (ahead > -kAbreast && GivesWayTo(other)) ? 0 : kForesight;
  }
  // The other character is behind this one and has to take care itself.
  if (glm::dot(apart, velocity) <= 0) return kForesight;
  const Vec3 approach = velocity - AsSeen(other.Self().Forward() * other.speed_);
  const float towards = glm::dot(apart, approach), speedSquared = glm::dot(approach, approach);
  const float depth = towards * towards - speedSquared * gap;
  if (towards <= 0 || depth <= 0) return kForesight;
  const float seconds = (towards - std::sqrt(depth)) / speedSquared;
  // If two characters walk towards each other, only one of them goes round the other. Otherwise both could
  // step to the same side.
  const bool hasRightOfWay = !GivesWayTo(other) && !other.Idle() && !other.isTurningRound_ &&
                             glm::dot(apart, other.Self().Forward()) < 0;
  const bool goesOn = mayTurn ? waited_ < kStubborn : seconds > kAtTheLastMoment;
  return hasRightOfWay && goesOn ? kForesight : seconds;
}

bool CharacterLocomotion::GivesWayTo(const CharacterLocomotion& other) const {
  return std::ranges::find(Running(), &other) < std::ranges::find(Running(), this);
}

bool CharacterLocomotion::IsObstacle() const {
  return IsAlive() && look_->Opacity() > 0;
}

bool CharacterLocomotion::Minds(const CharacterLocomotion& other) const {
  return &other != this && other.IsObstacle() && waited_ < kLongestWait;
}

float CharacterLocomotion::Squeezed() const {
  return std::clamp(1 - (kSecondsUntilSqueezed - waited_) / kSecondsToSqueeze, 0.f, 1.f);
}

Vec3 CharacterLocomotion::AsSeen(Vec3 apart) const {
  constexpr float kDepth = 0.65f;
  static const Vec3 away = DirectionOf(Level(kViewAxis));
  return Level(apart) - away * (glm::dot(apart, away) * (1 - Mix(kDepth, 1.f, Squeezed())));
}

float CharacterLocomotion::DistanceKeptFrom(const CharacterLocomotion& other) const {
  constexpr float kShoulders = 0.75f;
  return Mix(1.f, kShoulders, Squeezed()) * (BodyRadius + other.BodyRadius);
}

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
    if (!Minds(*other) || !other->Idle() ||
        glm::distance(there, Self().WorldPosition()) > reach + kSoon * speed)
      continue;
    float fraction = 0;
    const Vec3 onPath = path.FindClosestPoint(there, fraction);
    const Vec3 heading = DirectionOf(Level(path.GetForwardDirectionAtFraction(fraction, kStride)));
    if (heading == Vec3(0) || glm::length(Level(there - onPath)) > reach) continue;
    const Vec3 right{heading.z, 0, -heading.x};
    const Vec3 beside = right * (glm::dot(onPath - there, right) < 0 ? -reach - kMargin : reach + kMargin);
    const bool isInDoor = !FloorAt(there + beside);
    if (isStuck || (isInDoor && !other->IsSteppingAside()))
      other->MakeWay(*this, onPath + heading * (isInDoor ? kOutOfDoor : 0), heading);
  }
}

// Lets this character step aside for the walker, if possible on the side of the path where it already stands.
// A character who has stepped aside for one walker may have to do it again for the next.
void CharacterLocomotion::MakeWay(const CharacterLocomotion& walker, Vec3 onPath, Vec3 heading) {
  constexpr float kElbows = 0.2f;
  if (steps_ > 0 || !animation_->Idle() || animation_->IsSitting()) return;
  const Vec3 right = Vec3(heading.z, 0, -heading.x) * (BodyRadius + walker.BodyRadius + kElbows);
  const float side = glm::dot(Self().WorldPosition() - onPath, right) < 0 ? -1 : 1;
  for (const float further : {0.f, 0.5f, -0.5f, -1.2f, -2.4f}) {
    for (const float there : {side, -side}) {
      const auto place = FloorAt(onPath + right * there + heading * further);
      if (!place || FindCharacterAt(*place)) continue;
      const Vec3 home = IsSteppingAside() ? reserved_.value_or(Self().WorldPosition()) : Self().WorldPosition();
      way_.Stop();
      way_ = World::Current().routines.Start(LetPast(walker, heading, *place, home));
      return;
    }
  }
}

Routine CharacterLocomotion::LetPast(Ref<const CharacterLocomotion> walker, Vec3 heading, Vec3 aside,
                                     Vec3 home) {
  constexpr float kPast = 0.6f, kNear = 1.5f;
  constexpr double kLongestWait = 4;
  reserved_ = home;
  waited_ = 0;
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
    const CharacterLocomotion* other = FindCharacterAt(home);
    return other && other->Idle();
  };
  if (!isTaken()) {  // otherwise the character stays beside the path
    const auto way = Path::GetNavmeshPath(Self().WorldPosition(), home, true);
    std::vector<Vec3> bends = way ? LeadRoundOthers(*way).Waypoints() : std::vector<Vec3>();
    bends.push_back(home);
    for (const Vec3 bend : bends) co_await StepTo(bend);
  }
  reserved_.reset();
  waited_ = 0;
}

// Moves the character sideways or backwards to the place. It waits while others are in the way, but ignores
// them after waiting for too long.
Routine CharacterLocomotion::StepTo(Vec3 place) {
  constexpr float kPace = 1.6f, kSoon = 0.1f;
  const double end =
      GameClock().now + kLongestWait + glm::distance(Self().WorldPosition(), place) / kPace + kSoon;
  while (GameClock().IsBefore(end) && Self().WorldPosition() != place) {
    const Vec3 here = Self().WorldPosition();
    const auto seconds = static_cast<float>(GameClock().delta);
    const bool isFree = SecondsFree(DirectionOf(Level(place - here)) * kPace) > kSoon;
    if (isFree)
      Self().SetWorldPosition(MoveTowards(here, place, kPace * seconds));
    else
      waited_ += seconds;
    StepOnTheSpot(isFree ? kPace : 0);
    co_await NextFrame{};
  }
  StepOnTheSpot(0);
}

bool CharacterLocomotion::IsPlaceTakenBy(const CharacterLocomotion& other, Vec3 place, float spacing) const {
  constexpr float kHeadAbove = 1.2f;
  if (&other == this || !other.IsObstacle()) return false;
  if (other.IsSteppingAside() &&
      glm::distance(other.Self().WorldPosition(), place) < BodyRadius + other.BodyRadius)
    return true;
  return HideEachOther((other.End() - place) / spacing, kHeadAbove) &&
         (other.Idle() || glm::distance(other.Self().WorldPosition(), other.End()) <
                              glm::distance(Self().WorldPosition(), place));
}

const CharacterLocomotion* CharacterLocomotion::WhoTakes(Vec3 place, float spacing) const {
  const auto found = std::ranges::find_if(
      Running(), [&](const CharacterLocomotion* other) { return IsPlaceTakenBy(*other, place, spacing); });
  return found == Running().end() ? nullptr : *found;
}

const CharacterLocomotion* CharacterLocomotion::FindCharacterAt(Vec3 place) const {
  const auto isThere = [&](const CharacterLocomotion* other) {
    return Minds(*other) && glm::distance(other->Self().WorldPosition(), place) < DistanceKeptFrom(*other);
  };
  const auto found = std::ranges::find_if(Running(), isThere);
  return found == Running().end() ? nullptr : *found;
}

Vec3 CharacterLocomotion::FindFreePlace(Vec3 wanted, float spacing) const {
  constexpr float kBeside = 1.1f, kBehind = 1.5f;
  const CharacterLocomotion* other = WhoTakes(wanted, spacing);
  if (!other) return wanted;
  const Vec3 aside = kViewRight * kBeside, behind = DirectionOf(Level(kViewAxis)) * kBehind;
  for (const float rows : {0.f, 1.f, -1.f, 2.f, -2.f}) {
    for (const float steps : {1.f, -1.f, 2.f, -2.f, 3.f, -3.f}) {
      const auto place = FloorAt(other->End() + aside * steps + behind * rows);
      if (place && !WhoTakes(*place, spacing)) return *place;
    }
  }
  if (spacing > 1) return FindFreePlace(wanted);
  // Better in front of the other character than inside it.
  return FloorAt(other->End() - behind / 2.f).value_or(wanted);
}

}  // namespace Vantorel::Museum
