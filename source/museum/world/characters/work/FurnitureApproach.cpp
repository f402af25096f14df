#include "museum/world/characters/work/FurnitureApproach.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "engine/space/RayCast.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kMaxStep = 2.7f;  // a character who restores furniture moves at most this far to reach it

const ModelHeightMap* ReliefOf(const SpaceNode& furniture) {
  const auto* design = furniture.Get<ObjectPlacement>();
  return design && !design->Model.Relief.Heights.empty() ? &design->Model.Relief : nullptr;
}

bool IsHanging(const SpaceNode& furniture) {
  const auto* whole = furniture.Get<BoxCollider>();
  return whole && whole->size.y > std::min(whole->size.x, whole->size.z);
}

// Returns the furniture at the place, or null. Of several pieces, it is the one with the nearest centre.
// Furniture on which characters walk doesn't count.
SpaceNode* FindFurnitureAt(Vec3 place) {
  constexpr float kHeightAbove = 10;
  const auto distanceToCentre = [&](const SpaceNode& furniture) {
    return glm::distance(Horizontal(BlockingBox(furniture).Centre()), Horizontal(place));
  };
  const Ray downwards{place + kHeightAbove * kUp, -kUp};
  SpaceNode* nearest = nullptr;
  for (const RayHit& hit : CastRayForAllHits(downwards, 2 * kHeightAbove, MaskOf(ObjectPlacement::kLayer))) {
    SpaceNode& furniture = hit.collider->Self();
    const bool standsInWay = furniture.Get<NavObstacle>();
    const bool isCarpet = !standsInWay && !IsHanging(furniture);
    if (isCarpet) continue;
    const bool isNearest = !nearest || distanceToCentre(furniture) < distanceToCentre(*nearest);
    if (isNearest) nearest = &furniture;
  }
  return nearest;
}

float HeightAt(const SpaceNode& furniture, Vec3 place) {
  const ModelHeightMap* relief = ReliefOf(furniture);
  const Vec3 offset = place - furniture.WorldPosition();
  return relief ? relief->HeightAt({offset.x, offset.z}) : 0;
}

// Returns the nearest edge that is high enough for the hands. If a lower edge is much nearer, returns the
// lower one instead.
Vec3 FindEdgeForHands(const SpaceNode& furniture, Vec3 here, float height) {
  constexpr float kMaxDetour = 0.6f, kMinHeightFactor = 0.7f;
  const Vec3 highEdge = NearestEdge(furniture, here, kMinHeightFactor * height),
             anyEdge = NearestEdge(furniture, here);
  const auto distance = [&](Vec3 edge) { return glm::distance(Horizontal(edge), Horizontal(here)); };
  return Horizontal(distance(highEdge) - distance(anyEdge) < kMaxDetour ? highEdge : anyEdge);
}

// Returns the handhold unchanged if the furniture has room for both hands there. If it is too narrow, returns
// the middle of the narrow part. `sideways` is the direction from one hand to the other.
Vec3 CenterHandholdIfFurnitureIsNarrow(const SpaceNode& furniture, Vec3 handhold, Vec3 sideways) {
  constexpr int kStepsToEachSide = 6;
  constexpr float kStep = 0.05f, kMinHeightFactor = 0.9f, kHandDistance = 0.1f;
  const auto canHandTouchAt = [&](float offset) {
    const float furnitureHeight = HeightAt(furniture, handhold + sideways * offset);
    return furnitureHeight >= kMinHeightFactor * handhold.y;
  };
  const bool isWideEnoughForBothHands = canHandTouchAt(-kHandDistance) && canHandTouchAt(kHandDistance);
  if (isWideEnoughForBothHands) return handhold;
  float sumOfOffsets = 0, count = 0;
  for (int i = -kStepsToEachSide; i <= kStepsToEachSide; ++i) {
    const float offset = kStep * static_cast<float>(i);
    if (!canHandTouchAt(offset)) continue;
    sumOfOffsets += offset;
    ++count;
  }
  if (count == 0) return handhold;
  const float offsetToMiddle = sumOfOffsets / count;
  return handhold + sideways * offsetToMiddle;
}

// Returns the point at which a character touches the furniture if it stands at `standingPlace` and faces
// `direction`. The point is on top of the furniture or, if the top is too high, on its side at
// `preferredHeight`. A high point near the character is preferred.
std::optional<Vec3> FindHandhold(const SpaceNode& furniture, Vec3 standingPlace, Vec3 direction,
                                 float preferredHeight) {
  constexpr float kMaxDistance = 0.65f, kStep = 0.05f, kDistanceCost = 0.4f, kHandDistance = 0.15f;
  constexpr float kMaxExtraHeight = 0.2f;
  const Vec3 toRightHand = glm::cross(kUp, direction) * kHandDistance;
  std::optional<Vec3> best;
  float bestScore = 0;
  for (float distance = 0; distance < kMaxDistance; distance += kStep) {
    const Vec3 place = standingPlace + direction * distance;
    const float furnitureHeight =
        std::max({HeightAt(furniture, place - toRightHand), HeightAt(furniture, place),
                  HeightAt(furniture, place + toRightHand)});
    const bool canHandsLieOnTop = furnitureHeight < preferredHeight + kMaxExtraHeight;
    const float handHeight = canHandsLieOnTop ? furnitureHeight : preferredHeight;
    const float score = handHeight - kDistanceCost * distance;
    const bool isBesideFurniture = handHeight <= 0, isWorse = best && score <= bestScore;
    if (isBesideFurniture || isWorse) continue;
    bestScore = score;
    best = place + kUp * handHeight;
  }
  return best ? std::optional(CenterHandholdIfFurnitureIsNarrow(furniture, *best, DirectionOf(toRightHand)))
              : std::nullopt;
}

// Returns whether a character who works on furniture can stand at the place. The place may be slightly
// outside the walkable area, because the character stands close to the furniture.
bool HasRoomAt(Vec3 place) {
  constexpr float kSearchRadius = 2, kMaxDistance = 0.25f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kSearchRadius);
  return nearest && glm::distance(Horizontal(*nearest), Horizontal(place)) < kMaxDistance;
}

// Returns how a character gets from `characterPosition` to the place in front of an edge of the furniture,
// and where the hands then touch the furniture. `direction` leads from that place to the furniture.
FurnitureApproach ApproachEdge(SpaceNode& furniture, Vec3 characterPosition, Vec3 edge, Vec3 direction,
                               Vec3 handsRelativeToCharacter) {
  constexpr float kSpeed = 2, kToesLength = 0.25f, kStep = 0.1f;
  constexpr int kMaxSteps = 10;
  Vec3 standingPlace = edge - direction * kToesLength;
  for (int i = 0; i < kMaxSteps; ++i) {
    const bool haveToesRoom =
        HeightAt(furniture, standingPlace + direction * kToesLength) < kMaxWalkableHeight;
    if (haveToesRoom) break;
    standingPlace -= direction * kStep;
  }
  const auto handhold = FindHandhold(furniture, standingPlace, direction, handsRelativeToCharacter.y);
  const Vec3 right = glm::cross(kUp, direction);
  // Corrects the standing place so that the hands, as they are in the animation, touch the handhold.
  const float distanceToHandhold = glm::dot(handhold.value_or(edge) - standingPlace, direction),
              offsetToHandhold = glm::dot(handhold.value_or(standingPlace) - standingPlace, right);
  const float forwards = std::min(distanceToHandhold - handsRelativeToCharacter.z, 0.f),
              sideways = offsetToHandhold - handsRelativeToCharacter.x;
  const Vec3 step = standingPlace + direction * forwards + right * sideways - characterPosition;
  return {.furniture = furniture,
          .step = step,
          .direction = direction,
          .handhold = handhold,
          .seconds = glm::length(step) / kSpeed};
}

// Returns how the character gets to the left or the right side of the furniture. There, the character and the
// furniture don't hide each other from the player. If the character has to push the furniture to its final
// position, it prefers the side opposite to that position. Returns nullopt if there is no room or the way is
// too long.
std::optional<FurnitureApproach> ApproachFromSide(SpaceNode& furniture, const Work& work,
                                                  Vec3 characterPosition) {
  const Vec3 center = Horizontal(BlockingBox(furniture).Centre());
  const Vec3 handsRelativeToCharacter = *work.meets;
  const Vec3 nearSide = glm::dot(characterPosition - center, kViewRight) < 0 ? -kViewRight : kViewRight;
  const auto& furnitureMovement = work.thing;
  const bool isFurniturePushed = furnitureMovement && furnitureMovement->slide > 0;
  const Vec3 pushOffset = isFurniturePushed ? OffsetFromCurrentToFinalPosition(furniture) : Vec3(0);
  const Vec3 bestSide = pushOffset == Vec3(0) ? nearSide : -DirectionOf(pushOffset);
  for (const Vec3 side : {bestSide, -nearSide}) {
    const Vec3 pointBesideFurniture = center + 2.f * side, towardsFurniture = -side;
    const Vec3 edge = FindEdgeForHands(furniture, pointBesideFurniture, handsRelativeToCharacter.y);
    const FurnitureApproach approach =
        ApproachEdge(furniture, characterPosition, edge, towardsFurniture, handsRelativeToCharacter);
    if (glm::length(approach.step) < kMaxStep && HasRoomAt(characterPosition + approach.step))
      return approach;
  }
  return std::nullopt;
}

}  // namespace

Box BlockingBox(const SpaceNode& furniture) {
  if (const auto* obstacle = furniture.Get<NavObstacle>())
    return Box::Around(obstacle->centre, obstacle->size).Transformed(furniture.ToWorld());
  const auto* whole = furniture.Get<BoxCollider>();
  if (!whole) return Box::Around(furniture.WorldPosition(), Vec3(0));  // the furniture isn't loaded yet
  return Box::Around(whole->centre, whole->size).Transformed(furniture.ToWorld());
}

Vec3 NearestEdge(const SpaceNode& furniture, Vec3 here, float height) {
  const Vec3 center = furniture.WorldPosition(), offset = here - center;
  const ModelHeightMap* relief = ReliefOf(furniture);
  const auto nearest = relief ? relief->NearestPointOfMinHeight({offset.x, offset.z}, height) : std::nullopt;
  if (nearest) return center + Vec3(nearest->x, 0, nearest->y);
  const bool canBeLower = height > kMaxWalkableHeight;
  return canBeLower ? NearestEdge(furniture, here) : BlockingBox(furniture).ClosestPoint(here);
}

Vec3 OffsetFromCurrentToFinalPosition(const SpaceNode& furniture) {
  constexpr float kMinDistance = 0.7f;
  const Vec3 offset = Horizontal(furniture.WorldPosition() - BlockingBox(furniture).Centre());
  return glm::length(offset) > kMinDistance ? offset : Vec3(0);
}

bool IsPlaceClearOfFurniture(const SpaceNode& furniture, Vec3 characterPosition) {
  constexpr float kMinDistance = 0.5f;
  const bool hasShape = ReliefOf(furniture);
  if (!hasShape) return true;
  const Vec3 edge = NearestEdge(furniture, characterPosition);
  return glm::distance(Horizontal(edge), Horizontal(characterPosition)) > kMinDistance;
}

std::optional<FurnitureApproach> FurnitureApproach::Plan(Vec3 furniturePlace, const Work& work,
                                                         Vec3 characterPosition) {
  // The character walks up to the furniture only if the distance is smaller than this. For furniture that the
  // character restores, the limit is kMaxStep instead.
  constexpr float kMaxDistance = 1.3f;
  SpaceNode* furniture = FindFurnitureAt(furniturePlace);
  if (!furniture) return std::nullopt;
  const bool isRestored = work.meets.has_value();
  if (isRestored) return PlanForRestoring(*furniture, work, characterPosition);
  const Vec3 toEdge = Horizontal(NearestEdge(*furniture, characterPosition) - characterPosition);
  const float distance = glm::length(toEdge), stepLength = std::max(distance - work.reach, 0.f);
  if (distance >= kMaxDistance) return std::nullopt;
  const Vec3 direction = DirectionOf(distance > 0 ? toEdge : Horizontal(furniturePlace - characterPosition));
  return FurnitureApproach{.furniture = *furniture,
                           .step = direction * stepLength,
                           .direction = direction,
                           .seconds = stepLength / kSpeed};
}

std::optional<FurnitureApproach> FurnitureApproach::PlanForRestoring(SpaceNode& furniture, const Work& work,
                                                                     Vec3 characterPosition) {
  constexpr float kMaxSmallSize = 2.4f;
  characterPosition = Horizontal(characterPosition);
  const Box box = BlockingBox(furniture);
  const bool isSmall = std::max(box.Size().x, box.Size().z) < kMaxSmallSize;
  if (isSmall) {
    if (const auto approach = ApproachFromSide(furniture, work, characterPosition)) return approach;
  }
  const Vec3 center = Horizontal(box.Centre()), handsRelativeToCharacter = *work.meets;
  const Vec3 edge = FindEdgeForHands(furniture, characterPosition, handsRelativeToCharacter.y);
  if (glm::distance(edge, characterPosition) >= kMaxStep) return std::nullopt;
  const Vec3 direction =
      DirectionOf(edge == characterPosition ? center - characterPosition : edge - characterPosition);
  return ApproachEdge(furniture, characterPosition, edge, direction, handsRelativeToCharacter);
}

}  // namespace Vantorel::Museum
