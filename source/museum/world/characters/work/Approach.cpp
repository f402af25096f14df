#include "museum/world/characters/work/Approach.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "engine/space/RayCast.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

const ReliefDefinition* ReliefOf(const SpaceNode& thing) {
  const auto* look = thing.Get<ObjectPlacement>();
  return look && !look->Model.Relief.Heights.empty() ? &look->Model.Relief : nullptr;
}

bool Hangs(const SpaceNode& thing) {
  const auto* whole = thing.Get<BoxCollider>();
  return whole && whole->size.y > std::min(whole->size.x, whole->size.z);
}

// Returns the furniture at the place, or null. Of several pieces, it is the one with the nearest centre.
// Furniture on which characters walk doesn't count.
SpaceNode* FurnitureAt(Vec3 place) {
  constexpr float kHigh = 10;
  SpaceNode* nearest = nullptr;
  const auto distance = [&](const SpaceNode& thing) {
    return glm::distance(Level(BlockingBox(thing).Centre()), Level(place));
  };
  for (const RayHit& hit :
       CastRayThrough({place + kHigh * kUp, -kUp}, 2 * kHigh, MaskOf(ObjectPlacement::kLayer))) {
    SpaceNode& thing = hit.collider->Self();
    if ((thing.Get<NavObstacle>() || Hangs(thing)) && (!nearest || distance(thing) < distance(*nearest)))
      nearest = &thing;
  }
  return nearest;
}

float HeightAt(const SpaceNode& thing, Vec3 place) {
  const ReliefDefinition* relief = ReliefOf(thing);
  const Vec3 offset = place - thing.WorldPosition();
  return relief ? relief->HeightAt({offset.x, offset.z}) : 0;
}

// Returns the nearest edge that is high enough for the hands. If the way to it is much longer than to the
// nearest edge of any height, returns the latter.
Vec3 GoodEdgeOf(const SpaceNode& thing, Vec3 here, float height) {
  constexpr float kDetour = 0.6f, kHighEnough = 0.7f;
  const Vec3 good = NearestEdge(thing, here, kHighEnough * height), first = NearestEdge(thing, here);
  const auto distance = [&](Vec3 edge) { return glm::distance(Level(edge), Level(here)); };
  return Level(distance(good) - distance(first) < kDetour ? good : first);
}

// Returns the middle of a narrow part of the furniture, so that both hands have room on it. `aside` is the
// direction from one side to the other.
Vec3 MiddleOf(const SpaceNode& thing, Vec3 hold, Vec3 aside) {
  constexpr int kSteps = 6;
  constexpr float kStep = 0.05f, kAsHigh = 0.9f, kHands = 0.1f;
  const auto isAsHigh = [&](float way) { return HeightAt(thing, hold + aside * way) >= kAsHigh * hold.y; };
  if (isAsHigh(-kHands) && isAsHigh(kHands)) return hold;
  float sum = 0, count = 0;
  for (int i = -kSteps; i <= kSteps; ++i) {
    const float way = kStep * static_cast<float>(i);
    if (!isAsHigh(way)) continue;
    sum += way;
    ++count;
  }
  return count > 0 ? hold + aside * (sum / count) : hold;
}

// Returns where both hands touch the furniture if the character stands at `from` and faces `towards`. Near
// points and those that are about as high as `height` are preferred. If the edge is only a little higher than
// `height`, the hands lie on top of it.
std::optional<Vec3> HoldOn(const SpaceNode& thing, Vec3 from, Vec3 towards, float height) {
  constexpr float kFarthest = 0.65f, kStep = 0.05f, kNearer = 0.4f, kApart = 0.15f, kHardly = 0.2f;
  const Vec3 aside = glm::cross(kUp, towards) * kApart;
  std::optional<Vec3> best;
  float most = 0;
  for (float way = 0; way < kFarthest; way += kStep) {
    const Vec3 place = from + towards * way;
    const float highest = std::max(
                    {HeightAt(thing, place - aside), HeightAt(thing, place), HeightAt(thing, place + aside)}),
                high = highest < height + kHardly ? highest : height, worth = high - kNearer * way;
    if (high <= 0 || (best && worth <= most)) continue;
    most = worth;
    best = place + kUp * high;
  }
  return best ? std::optional(MiddleOf(thing, *best, DirectionOf(aside))) : std::nullopt;
}

// Returns whether a character can stand at the place during the work. It may be a little nearer to furniture
// than on a walk, but not inside a wall.
bool HasRoomAt(Vec3 place) {
  constexpr float kReach = 2, kNearer = 0.25f;
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kReach);
  return nearest && glm::distance(Level(*nearest), Level(place)) < kNearer;
}
}  // namespace

Box BlockingBox(const SpaceNode& thing) {
  if (const auto* solid = thing.Get<NavObstacle>())
    return Box::Around(solid->centre, solid->size).Transformed(thing.ToWorld());
  const auto* whole = thing.Get<BoxCollider>();
  if (!whole) return Box::Around(thing.WorldPosition(), Vec3(0));  // the furniture isn't loaded yet
  return Box::Around(whole->centre, whole->size).Transformed(thing.ToWorld());
}

Vec3 NearestEdge(const SpaceNode& thing, Vec3 here, float height) {
  const Vec3 middle = thing.WorldPosition(), from = here - middle;
  const ReliefDefinition* relief = ReliefOf(thing);
  const auto nearest = relief ? relief->NearestTo({from.x, from.z}, height) : std::nullopt;
  if (!nearest && height > kFlat) return NearestEdge(thing, here);
  return nearest ? middle + Vec3(nearest->x, 0, nearest->y) : BlockingBox(thing).ClosestPoint(here);
}

Vec3 OffsetToProperPlace(const SpaceNode& thing) {
  constexpr float kBeside = 0.7f;
  const Vec3 way = Level(thing.WorldPosition() - BlockingBox(thing).Centre());
  return glm::length(way) > kBeside ? way : Vec3(0);
}

bool IsClearOf(const SpaceNode& look, Vec3 place) {
  constexpr float kClear = 0.5f;
  return !ReliefOf(look) || glm::distance(Level(NearestEdge(look, place)), Level(place)) > kClear;
}

std::optional<Approach> Approach::To(Vec3 thing, const Work& work, Vec3 here) {
  SpaceNode* furniture = FurnitureAt(thing);
  if (!furniture) return std::nullopt;
  if (work.meets) return ToRepair(*furniture, work, here);
  constexpr float kFarthest = 1.3f;  // furniture beyond this distance isn't meant
  const Vec3 apart = Level(NearestEdge(*furniture, here) - here);
  const float distance = glm::length(apart), way = std::max(distance - work.reach, 0.f);
  if (distance >= kFarthest) return std::nullopt;
  const Vec3 towards = DirectionOf(distance > 0 ? apart : Level(thing - here));
  return Approach{*furniture, towards * way, towards, {}, way / kSpeed};
}

std::optional<Approach> Approach::ToRepair(SpaceNode& thing, const Work& work, Vec3 here) {
  constexpr float kWorthTheWay = 2.7f, kBriskly = 2, kSmall = 2.4f, kToes = 0.25f, kStep = 0.1f;
  here = Level(here);
  const Vec3 middle = Level(BlockingBox(thing).Centre()), meets = *work.meets;
  const auto standBefore = [&](Vec3 edge, Vec3 towards) {
    Vec3 nearest = edge - towards * kToes;
    for (int i = 0; i < 10 && HeightAt(thing, nearest + towards * kToes) >= kFlat; ++i)
      nearest -= towards * kStep;
    const auto hold = HoldOn(thing, nearest, towards, meets.y);
    const float way = std::min(glm::dot(hold.value_or(edge) - nearest, towards) - meets.z, 0.f);
    const Vec3 right = glm::cross(kUp, towards),
               step = nearest + towards * way +
                      right * (glm::dot(hold.value_or(nearest) - nearest, right) - meets.x) - here;
    return Approach{thing, step, towards, hold, glm::length(step) / kBriskly};
  };
  const Vec3 size = BlockingBox(thing).Size();
  if (std::max(size.x, size.z) < kSmall) {  // Small furniture: work beside it, so that the player sees both.
    const Vec3 hers = glm::dot(here - middle, kViewRight) < 0 ? -kViewRight : kViewRight,
               way = (work.thing && work.thing->slide > 0) ? OffsetToProperPlace(thing) : Vec3(0);
    for (const Vec3 side : {way == Vec3(0) ? hers : -DirectionOf(way), -hers}) {
      const Approach approach = standBefore(GoodEdgeOf(thing, middle + 2.f * side, meets.y), -side);
      if (glm::length(approach.step) < kWorthTheWay && HasRoomAt(here + approach.step)) return approach;
    }
  }
  const Vec3 edge = GoodEdgeOf(thing, here, meets.y);
  if (glm::distance(edge, here) >= kWorthTheWay) return std::nullopt;
  return standBefore(edge, DirectionOf(edge == here ? middle - here : edge - here));
}

}  // namespace Vantorel::Museum
