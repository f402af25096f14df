/*
 * Shifts a figure's body from her place to the furniture she works on, and bends her arms so that
 * her hands stay on it. StepUp comes first: it finds the thing, the step to it and the hold, and
 * stores them as a goal. Lay then moves an offset towards that goal frame by frame and adds it to
 * the pose, while FollowThing corrects goal and hold if the thing moves. Strike and Strain use
 * what StepUp has stored. Finish sets a goal a little further back, and when the work's clip is
 * over, Lay brings the offset back to zero.
 */
#include "museum/world/characters/animation/ArmsLength.h"

#include "engine/base/Smoothing.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "engine/space/RayCast.h"
#include "museum/world/Axes.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Units per second: the least speed that StepUp sets, and the speed of the way back. Steps on the
// spot are played in proportion to it.
constexpr float kSpeed = 1.3f;

// Without the floor around it, on which its shadow lies. One walks under what hangs on a wall.
Box BoxOf(const SpaceNode& thing) {
  if (const auto* solid = thing.Get<NavObstacle>())
    return Box::Around(solid->centre, solid->size).Transformed(thing.ToWorld());
  const auto* whole = thing.Get<BoxCollider>();
  if (!whole) return Box::Around(thing.WorldPosition(), Vec3(0));  // a look that isn't loaded yet
  return Box::Around(whole->centre, whole->size).Transformed(thing.ToWorld());
}

// Tells upright things from flat ones by their box. A size of 1 by 0.8 by 0.1 hangs, as 0.8 is
// more than 0.1, while a rug of 2 by 0.02 by 1.5 doesn't.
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
  // From 10 above the place to 10 below it, so the height of the place hardly matters.
  for (const RayHit& hit :
       CastRayThrough({place + kHigh * kUp, -kUp}, 2 * kHigh, MaskOf(ObjectPlacement::kLayer))) {
    SpaceNode& thing = hit.collider->Self();
    if ((thing.Get<NavObstacle>() || Hangs(thing)) && (!nearest || distance(thing) < distance(*nearest)))
      nearest = &thing;
  }
  return nearest;
}

// Null if it has no heights. EdgeOf then falls back on the box, and HeightAt gives 0.
const ReliefDefinition* ReliefOf(const SpaceNode& thing) {
  const auto* look = thing.Get<ObjectPlacement>();
  return look && !look->Model.Relief.Heights.empty() ? &look->Model.Relief : nullptr;
}

// What is lower than this doesn't count as part of a thing when an edge is sought or room for
// toes.
constexpr float kFlat = 0.1f;

// The nearest that there is of it which is so high.
Vec3 EdgeOf(const SpaceNode& thing, Vec3 here, float height = kFlat) {
  const Vec3 middle = thing.WorldPosition(), from = here - middle;
  const ReliefDefinition* relief = ReliefOf(thing);
  const auto nearest = relief ? relief->NearestTo({from.x, from.z}, height) : std::nullopt;
  // Nothing is so high, so any edge will do. This repeats once at most, because the second call
  // asks for kFlat itself.
  if (!nearest && height > kFlat) return EdgeOf(thing, here);
  return nearest ? middle + Vec3(nearest->x, 0, nearest->y) : BoxOf(thing).ClosestPoint(here);
}

float HeightAt(const SpaceNode& thing, Vec3 place) {
  const ReliefDefinition* relief = ReliefOf(thing);
  const Vec3 offset = place - thing.WorldPosition();
  return relief ? relief->HeightAt({offset.x, offset.z}) : 0;
}

// Rather a little further away than where there is hardly anything to take hold of.
Vec3 GoodEdgeOf(const SpaceNode& thing, Vec3 here, float height) {
  constexpr float kDetour = 0.6f, kHighEnough = 0.7f;
  const Vec3 good = EdgeOf(thing, here, kHighEnough * height), first = EdgeOf(thing, here);
  const auto distance = [&](Vec3 edge) { return glm::distance(Level(edge), Level(here)); };
  // For a height of 1, an edge at least 0.7 high is wanted. It is taken if it is 0.5 further away
  // than the first edge, but not if it is 0.8 further.
  return Level(distance(good) - distance(first) < kDetour ? good : first);
}

// So that both hands find room on what is narrow: the middle of it from side to side.
Vec3 MiddleOf(const SpaceNode& thing, Vec3 hold, Vec3 aside) {
  constexpr int kSteps = 6;
  constexpr float kStep = 0.05f, kAsHigh = 0.9f, kHands = 0.1f;
  const auto isAsHigh = [&](float way) { return HeightAt(thing, hold + aside * way) >= kAsHigh * hold.y; };
  // There is room for both hands already, so the hold stays where it was found.
  if (isAsHigh(-kHands) && isAsHigh(kHands)) return hold;
  float sum = 0, count = 0;
  // Looks from 0.3 on one side to 0.3 on the other. If it is high enough from 0 to 0.2 alone, the
  // five places average 0.1, and the hold moves by that much.
  for (int i = -kSteps; i <= kSteps; ++i) {
    const float way = kStep * static_cast<float>(i);
    if (!isAsHigh(way)) continue;
    sum += way;
    ++count;
  }
  return count > 0 ? hold + aside * (sum / count) : hold;
}

// The first of it that is as high as `height`, or else its highest, where two hands beside a line on the
// floor meet it. Hands lie on an edge that is hardly higher.
std::optional<Vec3> HoldOn(const SpaceNode& thing, Vec3 from, Vec3 towards, float height) {
  constexpr float kFarthest = 0.65f, kStep = 0.05f, kNearer = 0.4f, kApart = 0.15f, kHardly = 0.2f;
  const Vec3 aside = glm::cross(kUp, towards) * kApart;
  std::optional<Vec3> best;
  float most = 0;
  for (float way = 0; way < kFarthest; way += kStep) {
    const Vec3 place = from + towards * way;
    // Height counts for a hold, and distance against it. For a height of 0.9, a surface 0.6 high
    // at 0.1 is worth 0.56 and one 0.9 high at 0.3 is worth 0.78, so the second wins. Of places
    // equally high, the first wins. Where it rises to 1.1 or more, the hands stay at 0.9.
    const float highest = std::max(
                    {HeightAt(thing, place - aside), HeightAt(thing, place), HeightAt(thing, place + aside)}),
                high = highest < height + kHardly ? highest : height, worth = high - kNearer * way;
    if (high <= 0 || (best && worth <= most)) continue;
    most = worth;
    best = place + kUp * high;
  }
  return best ? std::optional(MiddleOf(thing, *best, DirectionOf(aside))) : std::nullopt;
}

// None for what stands where it belongs.
Vec3 WayToItsPlace(const SpaceNode& thing) {
  constexpr float kBeside = 0.7f;
  const Vec3 way = Level(thing.WorldPosition() - BoxOf(thing).Centre());
  return glm::length(way) > kBeside ? way : Vec3(0);
}

// A little nearer to things than walkers go, but not in a wall.
bool HasRoomAt(Vec3 place) {
  constexpr float kReach = 2, kNearer = 0.25f;
  // The nearest walkable point may be up to 0.25 away on the level. If there is none within reach,
  // there is no room.
  const auto nearest = World::Current().Get<Navigation>().NearestPoint(place, kReach);
  return nearest && glm::distance(Level(*nearest), Level(place)) < kNearer;
}

// A node counts as below itself. Without a top the answer is false, which HoldPart relies on when
// there is nothing to search.
bool IsBelow(const Node* top, const Node* node) {
  while (node && node != top) node = node->Parent();
  return node;
}

}  // namespace

void ArmsLength::OnCreate() {
  acts_ = Self().Get<Acts>();
  locomotion_ = Self().Get<CharacterLocomotion>();
  animator_ = Self().Get<Animator>();
  feet_ = Self().Get<Footwork>();
  if (body) grasp_.emplace(*body);
}

std::optional<ArmsLength::Approach> ArmsLength::ApproachTo(Vec3 thing, const std::string& animation) const {
  SpaceNode* furniture = FurnitureAt(thing);
  const Work* work = acts_->FindWork(animation);
  if (!furniture || !work) return std::nullopt;
  if (work->meets) return ApproachToRepair(*furniture, *work);
  constexpr float kFarthest = 1.3f;  // what stands further away is something else
  const Vec3 here = Self().WorldPosition(), apart = Level(EdgeOf(*furniture, here) - here);
  // She stops short of the edge by the reach of the work, and doesn't step back if she is too
  // near. With an edge 0.9 away and a reach of 0.5 the step is 0.4, which takes about 0.3 seconds.
  const float distance = glm::length(apart), way = std::max(distance - work->reach, 0.f);
  if (distance >= kFarthest) return std::nullopt;
  // If she stands at the very edge, there is no direction to it, so the place that was asked for
  // gives one.
  const Vec3 towards = DirectionOf(distance > 0 ? apart : Level(thing - here));
  return Approach{*furniture, towards * way, towards, {}, way / kSpeed};
}

std::optional<ArmsLength::Approach> ArmsLength::ApproachToRepair(SpaceNode& thing, const Work& work) const {
  constexpr float kWorthTheWay = 2.7f, kBriskly = 2, kSmall = 2.4f, kToes = 0.25f, kStep = 0.1f;
  const Vec3 here = Level(Self().WorldPosition()), middle = Level(BoxOf(thing).Centre()), meets = *work.meets;
  const auto standBefore = [&](Vec3 edge, Vec3 towards) {
    Vec3 nearest = edge - towards * kToes;
    // Moves back by up to ten steps of 0.1 until nothing is in the way of her toes.
    for (int i = 0; i < 10 && HeightAt(thing, nearest + towards * kToes) >= kFlat; ++i)
      nearest -= towards * kStep;
    const auto hold = HoldOn(thing, nearest, towards, meets.y);
    // `meets` is where the clip has her hands: x to her right, y up and z ahead. If the hold is
    // 0.4 ahead and z is 0.6, she stands 0.2 further back. If z is 0.3, she stays, since going
    // closer would put her feet into the thing. Sideways she moves either way.
    const float way = std::min(glm::dot(hold.value_or(edge) - nearest, towards) - meets.z, 0.f);
    const Vec3 right = glm::cross(kUp, towards),
               step = nearest + towards * way +
                      right * (glm::dot(hold.value_or(nearest) - nearest, right) - meets.x) - here;
    return Approach{thing, step, towards, hold, glm::length(step) / kBriskly};
  };
  const Vec3 size = BoxOf(thing).Size();
  if (std::max(size.x, size.z) < kSmall) {  // from beside it, where both are seen
    // She prefers the side on which she is already. What has to slide back is approached from the
    // side opposite its place, so that she faces the way it should go.
    const Vec3 hers = glm::dot(here - middle, kViewRight) < 0 ? -kViewRight : kViewRight,
               way = (work.thing && work.thing->slide > 0) ? WayToItsPlace(thing) : Vec3(0);
    for (const Vec3 side : {way == Vec3(0) ? hers : -DirectionOf(way), -hers}) {
      const Approach approach = standBefore(GoodEdgeOf(thing, middle + 2.f * side, meets.y), -side);
      if (glm::length(approach.step) < kWorthTheWay && HasRoomAt(here + approach.step)) return approach;
    }
  }
  // For what is large, or has no suitable side, the edge nearest to her is used.
  const Vec3 edge = GoodEdgeOf(thing, here, meets.y);
  if (glm::distance(edge, here) >= kWorthTheWay) return std::nullopt;
  return standBefore(edge, DirectionOf(edge == here ? middle - here : edge - here));
}

std::optional<ArmsLength::Approach> ArmsLength::StepUp(Vec3 thing, std::string& animation) {
  constexpr float kFarBelow = 0.5f;
  constexpr double kSecondsToBegin = 3;  // if she has to turn round
  auto approach = ApproachTo(thing, animation);
  // The animation must be one that IsWork accepts, since its work is read at once.
  work_ = acts_->FindWork(animation);
  // The hold is too low for this animation, so another one takes its place, also for the caller.
  // Its reach may differ, so the approach is worked out anew.
  if (!work_->whereLow.empty() && approach && approach->hold && approach->hold->y < kFarBelow) {
    animation = work_->whereLow;
    work_ = acts_->FindWork(animation);
    approach = ApproachTo(thing, animation);
  }
  thing_ = approach ? approach->thing->Get<ObjectPlacement>() : nullptr;
  goal_ = approach ? approach->step : Vec3(0);
  // Other work counts as done from the beginning, and so gets no hold.
  isDone_ = !IsRepairing();
  hold_.reset();
  if (thing_ && !isDone_) {
    towards_ = approach->towards;
    hold_ = approach->hold;
    // Kept in the coordinates of the thing's body, so that FollowThing can find the same spot
    // after the body has moved.
    if (hold_) onThing_ = glm::inverse(thing_->Body().ToWorld()) * Vec4(*hold_, 1);
  }
  leavesAt_ = GameClock().now + kSecondsToBegin;
  const float seconds = approach ? approach->seconds : 0;
  // Fast enough to arrive in the time that the approach promises: a step of 1 to a repair takes
  // half a second, at a speed of 2. Without a step it is kSpeed, and nothing is divided by zero.
  speed_ = std::max(kSpeed, seconds > 0 ? glm::length(goal_) / seconds : 0);
  return approach;
}

void ArmsLength::Strike() {
  if (work_) Give(work_->thing);
}

void ArmsLength::Strain() {
  if (work_) Give(work_->inVain);
}

void ArmsLength::Give(const std::optional<Budging::Answer>& answer) {
  constexpr float kHandsHeight = 0.7f;
  if (!thing_ || !answer) return;
  const Vec3 here = Self().WorldPosition() + offset_;
  // Without a hold, the nearest edge at about the height of her hands has to do.
  const Vec3 touched = hold_ ? *hold_ : Level(EdgeOf(thing_->Self(), here)) + kUp * (here.y + kHandsHeight);
  Budging::Strike(*thing_, *answer, {BoxOf(thing_->Self()), here, touched, WayToItsPlace(thing_->Self())});
}

void ArmsLength::Finish() {
  constexpr float kFarthest = 1.2f, kStep = 0.1f, kClear = 0.5f, kAside = 0.5f;
  isDone_ = true;
  leavesAt_ = 0;  // when her clip ends
  if (!thing_) return;
  std::vector<ObjectPlacement*> looks;  // any of which may come in its place
  thing_->Self().Parent()->GetAllInChildren(looks);
  const Vec3 place = Self().WorldPosition() + goal_;
  const auto isClearOf = [&](Vec3 from) {
    return std::ranges::all_of(looks, [&](const ObjectPlacement* look) {
      // Looks without a relief are no obstacle here.
      return !ReliefOf(look->Self()) ||
             glm::distance(Level(EdgeOf(look->Self(), from)), Level(from)) > kClear;
    });
  };
  // She goes towards her own place if that lies within 60 degrees of straight back from the thing.
  // Otherwise, or if she hasn't left her place, she goes straight back.
  const Vec3 homewards = goal_ == Vec3(0) ? Vec3(0) : DirectionOf(-goal_),
             back = glm::dot(homewards, -towards_) > kAside ? homewards : -towards_;
  // At least 0.3, and then on in steps of 0.1 until all is clear or about 1.2 is reached.
  float way = 3 * kStep;
  while (way < kFarthest && !isClearOf(place + back * way)) way += kStep;
  goal_ += back * way;
}

void ArmsLength::Lay(float seconds) {
  constexpr double kSecondsBetweenTwo = 0.4, kAtOnce = 0.05;
  // She is at her place with her hands free, so the pose stays as it is.
  if (!GameClock().IsBefore(leavesAt_) && goal_ == Vec3(0) && offset_ == Vec3(0) && reaches_ == 0 &&
      holdsPart_ == 0 && !Caresses())
    return;
  // Put off in each frame while she works. After ordinary work she stays 0.4 seconds longer, so
  // that she needn't step back and forth between two clips.
  if (IsAtWork())
    leavesAt_ = std::max(leavesAt_, GameClock().now + (IsRepairing() ? kAtOnce : kSecondsBetweenTwo));
  if (!GameClock().IsBefore(leavesAt_)) {
    isDone_ = true;  // though she may have been called away
    goal_ = Vec3(0);
    speed_ = kSpeed;
  }

  const Vec3 before = offset_;
  // What the thing moved while she held it is added at once, without regard to her speed, or her
  // hands would lag behind.
  if (taken_ != Vec3(0) && feet_) feet_->Follow(taken_);
  offset_ += std::exchange(taken_, Vec3(0));
  const float left = glm::distance(offset_, goal_), step = speed_ * seconds;
  // True as well if nothing is left, so the division by `left` below is never by zero.
  const bool arrives = left <= step;
  if (left > 0 && locomotion_->Idle()) locomotion_->StepOnTheSpot(arrives ? 0 : speed_ / kSpeed);
  if (left > 0 && feet_) feet_->LeaveToClips();
  offset_ = arrives ? goal_ : offset_ + (goal_ - offset_) * (step / left);
  // The shadow keeps its offset, so it gets the change alone. The body gets the whole offset in
  // each frame, which presumes that its position has been set afresh before.
  if (shadow) shadow->FloorOffset += offset_ - before;
  if (feet_) feet_->aside = offset_;
  body->SetLocalPosition(body->LocalPosition() + Vec3(glm::inverse(Self().ToWorld()) * Vec4(offset_, 0)));
  KeepHandsOnIt(seconds);
  HoldPart(seconds);
}

// It may have been lifted, or pushed away.
void ArmsLength::FollowThing() {
  if (!hold_ || isDone_ || !thing_) return;
  const Vec3 now = thing_->Body().ToWorld() * Vec4(onThing_, 1);
  const Vec3 moved = Level(now - *hold_);
  goal_ += moved;
  // Once her hands are fully on it she goes along with it. Before that, the shifted goal is
  // enough, and she walks there at her speed.
  if (reaches_ == 1) taken_ += moved;
  hold_ = now;
}

void ArmsLength::KeepHandsOnIt(float seconds) {
  constexpr float kSeconds = 0.25f;
  const bool holds = hold_ && !isDone_ && thing_ && IsAtWork();
  reaches_ = MoveTowards(reaches_, holds ? 1.f : 0.f, seconds / kSeconds);
  if (reaches_ == 0 || !hold_ || !grasp_) return;
  // Where the clip alone would have her hands, so the difference to the hold is what the arms must
  // add. A hold exists just for work with `meets`, which can therefore be read here.
  const Vec3 there = Vec3(Self().ToWorld() * Vec4(*work_->meets, 1)) + offset_;
  grasp_->Reach((*hold_ - there) * glm::smoothstep(0.f, 1.f, reaches_), feet_.Get());
}

void ArmsLength::HoldPart(float seconds) {
  constexpr float kSeconds = 0.35f;
  // She caresses what is near her own node, and otherwise handles parts beside the thing she works
  // on.
  const Node* around = Caresses()             ? Self().Parent()
                       : thing_ && IsAtWork() ? thing_->Self().Parent()
                                              : nullptr;
  const auto& parts = Handhold::Running();
  const auto part =
      std::ranges::find_if(parts, [&](const Handhold* each) { return IsBelow(around, &each->Self()); });
  const bool holds = part != parts.end();
  // Remembered, so that her hand can leave gradually from the last place when the part is gone.
  if (holds) part_ = (*part)->Self().WorldPosition();
  holdsPart_ = MoveTowards(holdsPart_, holds ? 1.f : 0.f, seconds / kSeconds);
  if (holdsPart_ > 0 && grasp_) grasp_->Take(part_, glm::smoothstep(0.f, 1.f, holdsPart_));
}

}  // namespace Vantorel::Museum
