/*
 * Keeps characters from walking through each other or hiding each other from the camera. Paths are
 * led around characters who stand still, while FindBestDirection steers past moving ones by
 * predicting when bodies would touch. Characters who are idle in the way can be asked to step
 * aside, which runs as a routine that later brings them back. The methods share
 * secondsWithoutProgress_: the longer a character is held up, the closer it may come to others,
 * until it ignores them, so that nobody is stuck forever. The order of Running() decides who gives
 * way.
 */
#include "engine/base/Smoothing.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

// The part of CharacterLocomotion that lets walking characters avoid others.

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kMaxHeightDifference = 1.5f;  // characters on another storey are ignored
// Two characters count as touching if the distance between them is smaller than this fraction of the distance
// at which their bodies really touch.
constexpr float kTouchTolerance = 0.95f;

// Returns the nearest point of the navigation mesh, or nullopt if there is no floor at the place.
std::optional<Vec3> FindFloorAt(Vec3 place) {
  // The search radius leaves room for a difference in height, but a point that lies more than 0.1
  // to the side is rejected. The result has the height of the floor, which may differ from that of
  // the given place.
  constexpr float kSearchRadius = 0.5f, kTolerance = 0.1f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kSearchRadius);
  return nearest && glm::length(Horizontal(*nearest - place)) < kTolerance ? nearest : std::nullopt;
}

std::optional<Path> FindPathThrough(const std::vector<Vec3>& points) {
  constexpr float kTolerance = 0.1f;
  std::vector<Vec3> waypoints;
  for (size_t i = 1; i < points.size(); ++i) {
    const auto section = Path::GetNavmeshPath(points[i - 1], points[i], /*followFloorHeights=*/true);
    // A section that ends away from its target means that the target can't be reached, so the
    // whole route is given up.
    if (!section || glm::distance(section->Waypoints().back(), points[i]) > kTolerance) return std::nullopt;
    waypoints.insert(waypoints.end(), section->Waypoints().begin(), section->Waypoints().end());
  }
  return Path(std::move(waypoints));
}

float FractionNearest(const Path& path, Vec3 place) {
  float fraction = 0;
  path.FindClosestPoint(place, fraction);
  return fraction;
}

Vec3 RightOf(Vec3 direction) {
  return {direction.z, 0, -direction.x};
}

// Returns after how many seconds the distance between two characters will have shrunk to the given one, or
// nullopt if this won't happen. `offset` leads from the first character to the second, and `velocity` is the
// first character's velocity relative to the second.
std::optional<float> SecondsUntilDistance(float distance, Vec3 offset, Vec3 velocity) {
  // Solves |offset - velocity * t| = distance for the earlier t. Example: with an offset of 5, a
  // distance of 1 and a velocity of 2 straight towards the other, gap = 24, approach = 10,
  // speedSquared = 4 and discriminant = 4, so t = (10 - 2) / 4 = 2 seconds. The characters must
  // not be closer than the distance yet, or the result is negative.
  const float gap = glm::dot(offset, offset) - distance * distance;
  const float approach = glm::dot(offset, velocity), speedSquared = glm::dot(velocity, velocity);
  const float discriminant = approach * approach - speedSquared * gap;
  // An approach above 0 also means that the velocity isn't 0, so the division below is valid.
  if (approach <= 0 || discriminant <= 0) return std::nullopt;
  return (approach - std::sqrt(discriminant)) / speedSquared;
}

// Returns whether the condition is true for any of several points along the path.
template <class Condition>
bool IsTrueAnywhereOn(const Path& path, Condition isTrueAt) {
  constexpr float kStep = 0.5f;
  // A path of length 1.2 is tested at 0, 0.5 and 1. A path without length is still tested once, at
  // its start.
  for (float distance = 0; distance <= path.Length(); distance += kStep) {
    if (isTrueAt(path.GetPointAtFraction(path.ToFraction(distance)))) return true;
  }
  return false;
}

// Returns whether a walker on the path and a character at the position would hide each other from the camera.
bool OverlapsWalkerOnScreen(const Path& pathOfWalker, Vec3 otherPosition) {
  constexpr float kMinHeightApartOnScreen = 1.4f;
  float fractionOfPath = 0;
  const Vec3 nearestOnPath = pathOfWalker.FindClosestPoint(otherPosition, fractionOfPath);
  // Fraction 0 means that the path's start is its nearest point, so the walker only moves away
  // from the other character.
  const bool isBehindWalker = fractionOfPath <= 0;
  return !isBehindWalker && CanHideEachOtherOnScreen(nearestOnPath - otherPosition, kMinHeightApartOnScreen);
}

}  // namespace

const CharacterLocomotion* CharacterLocomotion::FindNextCharacterInWay(const Path& path) const {
  const auto blocksPathAt = [this](Vec3 pointOnPath, const CharacterLocomotion& other) {
    const bool isOnSameStorey = std::abs(pointOnPath.y - other.Position().y) <= kMaxHeightDifference;
    return isOnSameStorey &&
           DistanceAsSeenByCamera(pointOnPath, other.Position()) <= kTouchTolerance * ContactDistance(other);
  };
  const float fractionWalked = FractionNearest(path, Position());
  // Starting at 1 leaves out a character whose nearest point is the very end of the path. Then
  // each match lowers the limit, so the first character along the path remains, whatever the order
  // of the list.
  float fractionAtNext = 1;
  const CharacterLocomotion* next = nullptr;
  const auto& activeCharacters = Running();
  for (const CharacterLocomotion* other : activeCharacters) {
    if (!NeedsDetourAround(*other)) continue;
    float fractionAtOther = 0;
    const Vec3 nearestOnPath = path.FindClosestPoint(other->Position(), fractionAtOther);
    const bool isAhead = fractionAtOther > fractionWalked, isBeforeNext = fractionAtOther < fractionAtNext;
    if (!isAhead || !isBeforeNext || !blocksPathAt(nearestOnPath, *other)) continue;
    fractionAtNext = fractionAtOther;
    next = other;
  }
  return next;
}

bool CharacterLocomotion::NeedsDetourAround(const CharacterLocomotion& other) const {
  constexpr float kMinWaitedSeconds = 0.5f;
  // Somebody who stops for a moment will soon walk on. Only after half a second without progress
  // is a character with the right of way treated like one who stands.
  const bool isOtherHeldUp = other.speed_ == 0 && other.secondsWithoutProgress_ > kMinWaitedSeconds;
  const bool isStanding = other.Idle() || (HasToGiveWayTo(other) && isOtherHeldUp);
  if (!HasToAvoid(other) || !isStanding) return false;
  // A walker who already touches the other character can't keep its distance by a detour, so none
  // is planned.
  const bool isAlreadyTouchingOther =
      DistanceAsSeenByCamera(other.Position(), Position()) < kTouchTolerance * ContactDistance(other);
  return !isAlreadyTouchingOther;
}

bool CharacterLocomotion::HasClearPathTo(Vec3 place, const std::vector<Vec3>& placesOfOthers) const {
  const auto path = Path::GetNavmeshPath(Position(), place, /*followFloorHeights=*/true);
  const bool appearsThereWithoutWalking = !path;
  // Without a path, nobody can be in the way of the walk, so the answer is yes even if other
  // characters are near the place.
  if (appearsThereWithoutWalking) return true;
  const auto isInTheWay = [&](Vec3 otherPosition) { return OverlapsWalkerOnScreen(*path, otherPosition); };
  // The other's whole remaining route is compared with this path, regardless of time. Routes that
  // cross count as blocked even if the two characters would be there at different moments.
  const auto isOrWillBeInTheWay = [&](const CharacterLocomotion* other) {
    return HasToAvoid(*other) && IsTrueAnywhereOn(other->RemainingPath(), isInTheWay);
  };
  return std::ranges::none_of(placesOfOthers, isInTheWay) &&
         std::ranges::none_of(Running(), isOrWillBeInTheWay);
}

Path CharacterLocomotion::RemainingPath() const {
  // If there is no path, the result still contains the current position, so a character without a
  // route is treated as standing where it is.
  return Path::GetNavmeshPath(Position(), EndPosition(), /*followFloorHeights=*/true)
      .value_or(Path({Position()}));
}

Path CharacterLocomotion::FindPathAroundOthers(Path path) const {
  constexpr int kMaxDetours = 4;
  // The stops of the route: at first only start and destination. FindPathAround inserts the points
  // of each detour, so later detours keep the earlier ones.
  std::vector<Vec3> points{Position(), path.GetPointAtFraction(1)};
  // Each new path is checked again, because a detour can lead to another character. The limit ends
  // the search if detours keep leading to new obstacles. If no detour is found, the path so far is
  // returned, though somebody may still be in its way.
  for (int i = 0; i < kMaxDetours; ++i) {
    const CharacterLocomotion* other = FindNextCharacterInWay(path);
    auto newPath = other ? FindPathAround(*other, path, points) : std::nullopt;
    if (!newPath) break;
    path = std::move(*newPath);
  }
  return path;
}

// Tries both sides of the other character and returns the shorter path, or nullopt if neither side
// is possible or short enough. `points` must contain at least the start and the destination.
std::optional<Path> CharacterLocomotion::FindPathAround(const CharacterLocomotion& other, const Path& path,
                                                        std::vector<Vec3>& points) const {
  constexpr float kStride = 0.5f, kMaxExtraLength = 2;
  const float fractionAtOther = FractionNearest(path, other.Position()), stride = path.ToFraction(kStride);
  const Vec3 strideBeforeOther = path.GetPointAtFraction(fractionAtOther - stride),
             strideBehindOther = path.GetPointAtFraction(fractionAtOther + stride);
  const Vec3 direction = DirectionOf(Horizontal(strideBehindOther - strideBeforeOther));
  const auto isBehindOther = [&](Vec3 point) { return FractionNearest(path, point) > fractionAtOther; };
  // The first and last points are left out of the search, so `next - 1` always exists, and `next`
  // is the destination if no stop between them lies behind the other character. With only two
  // points, the detour goes between start and destination.
  const auto next = std::find_if(points.begin() + 1, points.end() - 1, isBehindOther);
  const Vec3 pointBeforeOther = *(next - 1), pointBehindOther = *next;

  // The limit applies to each detour separately. For a path of 10, the first side may take up to
  // 12. If it takes 11.5, the second side is only chosen if it is no longer than that.
  float maxLength = path.Length() + kMaxExtraLength;
  std::optional<Path> shortest;
  std::vector<Vec3> pointsOfShortest;
  for (const float side : {1.f, -1.f}) {
    const std::vector<Vec3> detour = FindDetour(other, direction, side, pointBeforeOther, pointBehindOther);
    if (detour.empty()) continue;
    // A copy is needed for each side, because a change to `points` would invalidate `next` before
    // the second side is tried.
    std::vector<Vec3> newPoints(points.begin(), next);
    newPoints.insert(newPoints.end(), detour.begin(), detour.end());
    newPoints.insert(newPoints.end(), next, points.end());
    auto newPath = FindPathThrough(newPoints);
    if (!newPath || newPath->Length() > maxLength) continue;
    maxLength = newPath->Length();
    shortest = std::move(newPath);
    pointsOfShortest = std::move(newPoints);
  }
  // The stops change only together with the path, so that they still match the caller's path if no
  // detour is found.
  if (shortest) points = std::move(pointsOfShortest);
  return shortest;
}

std::vector<Vec3> CharacterLocomotion::FindDetour(const CharacterLocomotion& other, Vec3 walkDirection,
                                                  float side, Vec3 pointBefore, Vec3 pointAfter) const {
  constexpr float kMargin = 1.1f, kMinDistanceFactor = 1.5f;
  constexpr float kDegreesBefore = 145, kDegreesBeside = 90, kDegreesAfter = 35;
  const Vec3 center = other.Position();
  // The angle is measured from the walking direction, with the other character in the centre: 145
  // degrees is before it, 90 beside it and 35 after it. `side` mirrors the points.
  const auto findPointAt = [&](float degrees) {
    const Vec3 outwards = RotationAbout(kUp, side * degrees) * walkDirection;
    // Makes the distance 1.1 contact distances as the camera sees it. Straight away from the
    // camera, where a length of 1 counts as 0.65 at first, this is 1.1 / 0.65 = 1.69 contact
    // distances in the world; across the picture, it is 1.1.
    const float distance = kMargin * ContactDistance(other) / glm::length(OffsetAsSeenByCamera(outwards));
    return FindFloorAt(center + outwards * distance);
  };
  const auto beside = findPointAt(kDegreesBeside);
  // The point beside the other character is indispensable. An empty result tells FindPathAround
  // that this side is impossible.
  if (!beside) return {};
  // The detour leads through up to three points: before, beside and after the other character. It has no
  // first point if it starts close to the other character, and no last point if it ends close to that
  // character.
  const float minDistance = kMinDistanceFactor * glm::distance(*beside, center);
  std::vector<Vec3> points{*beside};
  const bool startsFarFromOther = glm::distance(pointBefore, center) > minDistance,
             endsFarFromOther = glm::distance(pointAfter, center) > minDistance;
  const auto first = findPointAt(kDegreesBefore), last = findPointAt(kDegreesAfter);
  if (first && startsFarFromOther) points.insert(points.begin(), *first);
  if (last && endsFarFromOther) points.push_back(*last);
  return points;
}

// Compares the costs of turning away from the wanted direction and of touching somebody. Facing
// the wanted direction, a turn of 40 degrees costs (40 + 0.5 * 40) / 90 = 0.67, and a contact
// after half of the look-ahead time costs 1.3 * 0.5 = 0.65. So the character still goes straight
// on, but turns if the contact is nearer.
CharacterLocomotion::DirectionChoice CharacterLocomotion::FindBestDirection(Vec3 directionAhead,
                                                                            Vec3 directionFarAhead,
                                                                            float speed) const {
  constexpr std::array kTriedDegrees{0.f,  12.f,  -12.f, 25.f,  -25.f, 40.f,  -40.f,
                                     60.f, -60.f, 85.f,  -85.f, 120.f, -120.f};
  constexpr float kRightAngle = 90, kCostOfChange = 0.5f, kCostOfContact = 1.3f, kCostOfPushing = 1;
  constexpr float kStep = 0.5f;
  const auto isFloor = [&](Vec3 step) { return FindFloorAt(Position() + step).has_value(); };
  // Aiming far ahead cuts corners, so it is only allowed if there is floor both 0.5 and 1 ahead in
  // that direction.
  const bool canAimFar = isFloor(directionFarAhead * kStep) && isFloor(directionFarAhead * 2.f * kStep);
  const Vec3 wanted = canAimFar ? directionFarAhead : directionAhead;
  // Remains the result if none of the tried directions has floor.
  DirectionChoice best{wanted};
  float lowestCost = std::numeric_limits<float>::max();
  for (const float degrees : kTriedDegrees) {
    const Vec3 direction = RotationAbout(kUp, degrees) * wanted;
    const float secondsUntilTouchingOtherCharacter =
        SecondsUntilTouchingOtherCharacter(direction * speed, Purpose::ChooseDirection);
    // The change from the current facing also costs something, so the character doesn't swing
    // between left and right when both are equally good.
    const float degreesOfChange = DegreesBetween(direction, Self().Forward());
    const float turnCost = (std::abs(degrees) + kCostOfChange * degreesOfChange) / kRightAngle;
    const float contactCost = kCostOfContact * (1 - secondsUntilTouchingOtherCharacter / kLookAheadSeconds);
    // A contact at once costs 1.3 + 1 = 2.3 in total, more than the largest turn of a character
    // who faces the wanted direction: (120 + 0.5 * 120) / 90 = 2.
    const float pushingCost = secondsUntilTouchingOtherCharacter > 0 ? 0 : kCostOfPushing;
    const float cost = turnCost + contactCost + pushingCost;
    // With equal costs, the direction tried earlier wins, which is the one with the smaller turn.
    // The floor is only looked up for directions that would be an improvement.
    if (cost >= lowestCost || !isFloor(direction * kStep)) continue;
    lowestCost = cost;
    best = {direction, secondsUntilTouchingOtherCharacter};
  }
  return best;
}

float CharacterLocomotion::SecondsUntilTouchingOtherCharacter(Vec3 velocity, Purpose purpose) const {
  // The result is never above the look-ahead time, which therefore means that no contact is
  // expected. FindBestDirection relies on this, because its contact cost would be negative
  // otherwise.
  float seconds = kLookAheadSeconds;
  for (const CharacterLocomotion* other : Running()) {
    const Vec3 offset = other->Position() - Position();
    if (!HasToAvoid(*other) || std::abs(offset.y) > kMaxHeightDifference) continue;
    seconds = std::min(seconds, SecondsUntilTouching(*other, OffsetAsSeenByCamera(offset),
                                                     OffsetAsSeenByCamera(velocity), purpose));
  }
  return seconds;
}

float CharacterLocomotion::SecondsUntilTouching(const CharacterLocomotion& other, Vec3 toOther,
                                                Vec3 ownVelocity, Purpose purpose) const {
  constexpr float kSecondsBeforeStop = 0.7f, kMaxWaitWithRightOfWay = 0.2f;
  constexpr float kNoContactSoon = kLookAheadSeconds;
  const float minDistance = DistanceToKeepFrom(other), movementTowardsOther = glm::dot(toOther, ownVelocity);
  const bool isTooNear = glm::dot(toOther, toOther) - minDistance * minDistance < 0;
  if (isTooNear) {  // the one behind waits until the other has moved on
    constexpr float kSideBySide = 1e-3f;
    // A velocity that leads away from the other character is never blocked here, so two characters
    // who are too close can separate. If the movement is sideways or there is none, only the one
    // who has to give way waits.
    const bool isBehind = movementTowardsOther > kSideBySide, isBeside = movementTowardsOther > -kSideBySide;
    const bool mustWait = isBehind || (isBeside && HasToGiveWayTo(other));
    return mustWait ? 0 : kNoContactSoon;
  }
  const bool isOtherBehindThis = movementTowardsOther <= 0;  // then the other character has to avoid this one
  if (isOtherBehindThis) return kNoContactSoon;
  const Vec3 otherVelocity = OffsetAsSeenByCamera(other.Self().Forward() * other.speed_);
  const auto seconds = SecondsUntilDistance(minDistance, toOther, ownVelocity - otherVelocity);
  if (!seconds) return kNoContactSoon;
  // If two characters walk towards each other, only one of them goes round the other. Otherwise both could
  // step to the same side.
  const bool comesTowardsThis =
      !other.Idle() && !other.isTurningRound_ && glm::dot(toOther, other.Self().Forward()) < 0;
  const bool hasRightOfWay = !HasToGiveWayTo(other) && comesTowardsThis;
  // When choosing a direction, the character insists on its right of way until it has been held up
  // for 0.2 seconds. For other purposes, it ignores a contact in 1 second, but reports one in 0.5
  // seconds, so it doesn't walk into somebody who fails to turn aside.
  const bool canContinue = purpose == Purpose::ChooseDirection
                               ? secondsWithoutProgress_ < kMaxWaitWithRightOfWay
                               : *seconds > kSecondsBeforeStop;
  return hasRightOfWay && canContinue ? kNoContactSoon : *seconds;
}

// The character that became active first has the right of way.
bool CharacterLocomotion::HasToGiveWayTo(const CharacterLocomotion& other) const {
  // Of two characters in the list, exactly one gives way, so they don't both wait or both walk on.
  // This depends on the list keeping its order.
  return std::ranges::find(Running(), &other) < std::ranges::find(Running(), this);
}

bool CharacterLocomotion::IsVisible() const {
  return IsAlive() && look_->Opacity() > 0;
}

bool CharacterLocomotion::HasToAvoid(const CharacterLocomotion& other) const {
  // After waiting for kMaxWaitSeconds, this character ignores all others, in every method that
  // asks here. This ends situations in which characters block each other, and lasts until
  // secondsWithoutProgress_ is reset.
  return &other != this && other.IsVisible() && secondsWithoutProgress_ < kMaxWaitSeconds;
}

float CharacterLocomotion::AllowedClosenessToOthers() const {
  // The value is 0 at first, begins to rise kSecondsToComeCloser before
  // kSecondsUntilPassingClosely, and reaches 1 at that time.
  return std::clamp(1 - (kSecondsUntilPassingClosely - secondsWithoutProgress_) / kSecondsToComeCloser, 0.f,
                    1.f);
}

Vec3 CharacterLocomotion::OffsetAsSeenByCamera(Vec3 worldOffset) const {
  constexpr float kDepthFactor = 0.65f;
  static const Vec3 away = DirectionOf(Horizontal(kViewAxis));
  const float factor = Mix(kDepthFactor, 1.f, AllowedClosenessToOthers());
  // Shortens only the part of the offset that leads away from the camera. At closeness 0, an
  // offset of 2 in depth becomes 2 - 2 * 0.35 = 1.3, so characters keep more distance in depth,
  // where they would hide each other. At closeness 1, the horizontal offset is unchanged.
  return Horizontal(worldOffset) - away * (glm::dot(worldOffset, away) * (1 - factor));
}

float CharacterLocomotion::DistanceToKeepFrom(const CharacterLocomotion& other) const {
  constexpr float kClosestFactor = 0.75f;
  // Together with OffsetAsSeenByCamera, this lets the distance kept in depth shrink from 1 / 0.65
  // = 1.54 contact distances to 0.75 while the character is held up.
  return Mix(1.f, kClosestFactor, AllowedClosenessToOthers()) * ContactDistance(other);
}

float CharacterLocomotion::DistanceToNearestCharacter(CharacterCondition condition) const {
  float nearest = std::numeric_limits<float>::max();
  for (const CharacterLocomotion* other : Running()) {
    if (other == this || !(other->*condition)()) continue;
    // The result is a multiple of the contact distance, so 1 means that the bodies just touch. If
    // no other character meets the condition, it is the largest float.
    nearest = std::min(nearest, glm::distance(other->Position(), Position()) / ContactDistance(*other));
  }
  return nearest;
}

void CharacterLocomotion::AskOthersToStepAside(const Path& path, float speed, bool evenIfThereIsRoomToPass) {
  constexpr float kSecondsAhead = 1;
  for (CharacterLocomotion* other : Running()) {
    const float distance = glm::distance(other->Position(), Position());
    // Near means that the walker can reach the other character within a second. At speed 1.5 and a
    // contact distance of 0.8, this is up to 2.3 away.
    const bool isNear = distance <= ContactDistance(*other) + kSecondsAhead * speed;
    if (HasToAvoid(*other) && other->Idle() && isNear) AskToLeavePath(*other, path, evenIfThereIsRoomToPass);
  }
}

void CharacterLocomotion::AskToLeavePath(CharacterLocomotion& other, const Path& path,
                                         bool evenIfThereIsRoomToPass) {
  constexpr float kStride = 0.5f, kDistanceBehindDoor = 1.2f;
  float fraction = 0;
  const Vec3 nearestOnPath = path.FindClosestPoint(other.Position(), fraction);
  const Vec3 walkDirection = DirectionOf(Horizontal(path.GetForwardDirectionAtFraction(fraction, kStride)));
  const bool isBesidePath =
      glm::length(Horizontal(other.Position() - nearestOnPath)) > ContactDistance(other);
  if (walkDirection == Vec3(0) || isBesidePath) return;

  const bool standsInDoor = !HasRoomToPass(other, nearestOnPath, walkDirection);
  // A character who is already stepping aside is only asked again if evenIfThereIsRoomToPass is
  // set. Otherwise, repeated calls would keep restarting its sidestep.
  const bool mustStepAside = evenIfThereIsRoomToPass || (standsInDoor && !other.IsSteppingAside());
  // In a door, there is no floor at the sides, so the places to step to are sought 1.2 further
  // along the walker's path.
  const Vec3 pointToLeave =
      standsInDoor ? nearestOnPath + walkDirection * kDistanceBehindDoor : nearestOnPath;
  if (mustStepAside) other.StepAsideFor(*this, pointToLeave, walkDirection);
}

// Returns whether this character can pass the other one: whether there is floor beside the other character,
// on the side where this character's path is. If there is no floor, the other character stands in a narrow
// place, such as a door.
bool CharacterLocomotion::HasRoomToPass(const CharacterLocomotion& other, Vec3 nearestOnPath,
                                        Vec3 walkDirection) const {
  constexpr float kMargin = 0.1f;
  const Vec3 right = RightOf(walkDirection);
  const float side = glm::dot(nearestOnPath - other.Position(), right) < 0 ? -1 : 1;
  const Vec3 placeToPass = other.Position() + right * (side * (ContactDistance(other) + kMargin));
  return FindFloorAt(placeToPass).has_value();
}

// Lets this character step aside for the walker, if possible on the side of the path where it already stands.
// A character who has stepped aside for one walker may have to do it again for the next.
void CharacterLocomotion::StepAsideFor(const CharacterLocomotion& walker, Vec3 pointOnPath,
                                       Vec3 walkDirection) {
  constexpr float kExtraRoom = 0.2f;
  const bool isBusy = steppingSpeed_ > 0 || !animation_->Idle() || animation_->IsSitting();
  if (isBusy) return;
  const Vec3 sidestep = RightOf(walkDirection) * (ContactDistance(walker) + kExtraRoom);
  const float currentSide = glm::dot(Position() - pointOnPath, sidestep) < 0 ? -1 : 1;
  // Places level with the point come first, then places further along the path, and then some back
  // towards the walker. For each distance, the character's own side is tried before the other. If
  // no place is free, the character stays where it is.
  for (const float distanceAlongPath : {0.f, 0.5f, -0.5f, -1.2f, -2.4f}) {
    for (const float side : {currentSide, -currentSide}) {
      const auto place = FindFloorAt(pointOnPath + sidestep * side + walkDirection * distanceAlongPath);
      if (!place || FindCharacterAt(*place)) continue;
      // A character who is already aside keeps its original home instead of taking the temporary
      // place as its new one. The stopped routine no longer reaches the line that clears
      // reservedPlace_, and the new routine sets it again.
      const Vec3 placeToReturnTo = IsSteppingAside() ? reservedPlace_.value_or(Position()) : Position();
      sidestep_.Stop();
      sidestep_ =
          World::Current().routines.Start(WaitAsideFor(walker, walkDirection, *place, placeToReturnTo));
      return;
    }
  }
}

// Walks aside, waits until the walker has passed, and goes back home. The walker is a Ref because
// it can disappear during the wait, which then counts as having passed.
Routine CharacterLocomotion::WaitAsideFor(Ref<const CharacterLocomotion> walker, Vec3 walkDirection,
                                          Vec3 placeAside, Vec3 home) {
  constexpr float kDistancePast = 0.6f, kNear = 1.5f;
  constexpr double kMaxSecondsAside = 4;
  reservedPlace_ = home;
  secondsWithoutProgress_ = 0;
  co_await WalkWithoutTurning(placeAside);

  // Somebody else who walks close to home also delays the return, so that the character doesn't
  // step into the next walker's way.
  const auto isWalkingNearHome = [&](const CharacterLocomotion* other) {
    return other != this && !other->Idle() && glm::distance(other->Position(), home) < kNear;
  };
  const auto canReturn = [&] {
    const bool hasPassed =
        !walker || walker->Idle() || glm::dot(walker->Position() - home, walkDirection) > kDistancePast;
    return hasPassed && std::ranges::none_of(Running(), isWalkingNearHome);
  };
  const double deadline = GameClock().now + kMaxSecondsAside;
  // After 4 seconds, the character returns even if the walker hasn't passed.
  co_await Until([&] { return canReturn() || !GameClock().IsInFuture(deadline); });

  const auto isHomeTaken = [&] {
    const CharacterLocomotion* other = FindCharacterAt(home);
    return other && other->Idle();
  };
  // The character returns to its previous place, unless another character stands there now.
  if (!isHomeTaken()) {
    const auto path = Path::GetNavmeshPath(Position(), home, /*followFloorHeights=*/true);
    std::vector<Vec3> points = path ? FindPathAroundOthers(*path).Waypoints() : std::vector<Vec3>();
    // Home is added because the path may end slightly beside it. Without a path, it is the only
    // point, and the character goes there in a straight line.
    points.push_back(home);
    for (const Vec3 point : points) co_await WalkWithoutTurning(point);
  }
  reservedPlace_.reset();
  secondsWithoutProgress_ = 0;
}

// The character walks sideways or backwards if necessary. It waits while others are in the way, but ignores
// them after waiting for too long.
Routine CharacterLocomotion::WalkWithoutTurning(Vec3 destination) {
  constexpr float kSpeed = 1.6f, kMinSecondsUntilContact = 0.1f, kToleranceSeconds = 0.1f;
  const float walkSeconds = glm::distance(Position(), destination) / kSpeed;
  // The time is enough for the longest wait and the whole walk. For a distance of 3.2, the walk
  // takes 3.2 / 1.6 = 2 seconds. Once the waiting time is used up, HasToAvoid returns false for
  // everybody, so the way counts as free.
  const double deadline = GameClock().now + kMaxWaitSeconds + walkSeconds + kToleranceSeconds;
  while (GameClock().IsInFuture(deadline) && Position() != destination) {
    const Vec3 velocity = DirectionOf(Horizontal(destination - Position())) * kSpeed;
    const auto frameSeconds = static_cast<float>(GameClock().delta);
    const bool isWayFree = SecondsUntilTouchingOtherCharacter(velocity) > kMinSecondsUntilContact;
    if (isWayFree)
      Self().SetWorldPosition(MoveTowards(Position(), destination, kSpeed * frameSeconds));
    else
      secondsWithoutProgress_ += frameSeconds;
    AnimateSteps(isWayFree ? kSpeed : 0);
    co_await NextFrame{};
  }
  AnimateSteps(0);
}

bool CharacterLocomotion::IsPlaceTakenBy(const CharacterLocomotion& other, Vec3 place, float spacing) const {
  constexpr float kMinHeightApart = 1.2f;
  if (&other == this || !other.IsVisible()) return false;
  // A character who has stepped aside also occupies the place where it stands at the moment, not
  // only its end position.
  const bool standsThereForNow =
      other.IsSteppingAside() && glm::distance(other.Position(), place) < ContactDistance(other);
  if (standsThereForNow) return true;
  // A place belongs to whoever is nearer to their goal: if the other has 2 left to its end
  // position and this character 3 to the place, the other comes first.
  const bool arrivesFirst =
      other.Idle() || glm::distance(other.Position(), other.EndPosition()) < glm::distance(Position(), place);
  // Dividing by the spacing demands more room for a larger spacing: at spacing 2, an offset of 2
  // is judged like one of 1.
  return arrivesFirst && CanHideEachOtherOnScreen((other.EndPosition() - place) / spacing, kMinHeightApart);
}

const CharacterLocomotion* CharacterLocomotion::FindOccupant(Vec3 place, float spacing) const {
  const auto found = std::ranges::find_if(
      Running(), [&](const CharacterLocomotion* other) { return IsPlaceTakenBy(*other, place, spacing); });
  return found == Running().end() ? nullptr : *found;
}

const CharacterLocomotion* CharacterLocomotion::FindCharacterAt(Vec3 place) const {
  const auto isThere = [&](const CharacterLocomotion* other) {
    // Looks at where characters are now, whereas FindOccupant looks mainly at where they will end
    // up.
    return HasToAvoid(*other) && glm::distance(other->Position(), place) < DistanceToKeepFrom(*other);
  };
  const auto found = std::ranges::find_if(Running(), isThere);
  return found == Running().end() ? nullptr : *found;
}

Vec3 CharacterLocomotion::FindFreePlace(Vec3 wanted, float spacing) const {
  constexpr float kColumnWidth = 1.1f, kRowDepth = 1.5f;
  const CharacterLocomotion* occupant = FindOccupant(wanted, spacing);
  if (!occupant) return wanted;
  const Vec3 columnOffset = kViewRight * kColumnWidth,
             rowOffset = DirectionOf(Horizontal(kViewAxis)) * kRowDepth;
  // Searches a grid around the occupant's end position, beginning 1.1 to its right in the picture.
  // Column 0 is left out, because characters there would be in line with the occupant and the
  // camera.
  for (const float row : {0.f, 1.f, -1.f, 2.f, -2.f}) {
    for (const float column : {1.f, -1.f, 2.f, -2.f, 3.f, -3.f}) {
      const auto place = FindFloorAt(occupant->EndPosition() + columnOffset * column + rowOffset * row);
      if (place && !FindOccupant(*place, spacing)) return *place;
    }
  }
  const bool canStandCloser = spacing > kMinSpacing;
  // This repeats the search at most once, because the spacing is then no longer above kMinSpacing.
  if (canStandCloser) return FindFreePlace(wanted, kMinSpacing);
  const Vec3 inFrontOfOccupant = occupant->EndPosition() - rowOffset / 2.f;
  // As a last resort, the character stands half a row, 0.75, from the occupant, against the view
  // direction, or at the wanted place if there is no floor.
  return FindFloorAt(inFrontOfOccupant).value_or(wanted);
}

}  // namespace Vantorel::Museum
