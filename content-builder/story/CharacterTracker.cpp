#include "story/CharacterTracker.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

void CharacterTracker::Apply(const Line& call) {
  const Staging staging = StagingOf(call);
  if (staging == Staging::OffersLooks) {
    const std::string& object = call.Value("object");
    if (const Furniture* furniture = state_.survey.FindFurniture(object)) CheckHelper(*furniture, object);
    // The game turns all characters to the object.
    for (auto& [id, actor] : actors_) actor.lookTarget = object;
  }
  if (!call.values.contains("character")) return;
  const CharacterId id(state_.symbols.GetId("Character", call.Value("character")));
  if (MovesToWaypoint(call)) return Move(id, call);
  const auto known = actors_.find(id);
  if (known == actors_.end()) return;
  Actor& actor = known->second;
  if (staging == Staging::Leaves) {
    actors_.erase(known);
  } else if (staging == Staging::LooksAtThing || staging == Staging::LooksAtCamera) {
    actor.lookTarget = call.ValueOr("object");
    actor.hasTurned = true;
  } else if (const auto work = state_.survey.works.find(call.ValueOr("animation"));
             work != state_.survey.works.end()) {
    CheckWork(actor, work->second);
  }
}

void CharacterTracker::Move(CharacterId id, const Line& call) {
  const Staging staging = StagingOf(call);
  const std::string &name = call.Value("character"), &waypoint = call.Value("waypoint");
  const Vec3 position = WaypointPosition(waypoint, state_);
  // Only a character who walks needs a free path. Others can be moved into furniture, for example onto a
  // seat.
  const bool walks = staging == Staging::Walks || staging == Staging::WalksIn ||
                     (staging == Staging::Appears && call.ValueOr("fade_in") != "false");
  const auto& unreachable = state_.survey.unreachable;
  if (const auto reason = unreachable.find(waypoint); walks && reason != unreachable.end())
    throw Mistake("'{}' can't be walked to when {}", waypoint, reason->second);
  const Actor* present = Find(id);
  if (present && staging == Staging::Walks) CheckWalk(*present, position);
  actors_[id] = {name, waypoint, position, state_.small.contains(name)};
}

const CharacterTracker::Actor* CharacterTracker::Find(CharacterId character) const {
  const auto actor = actors_.find(character);
  return actor == actors_.end() ? nullptr : &actor->second;
}

const CharacterTracker::Actor* CharacterTracker::Find(const std::string& name) const {
  return Find(CharacterId(state_.symbols.GetId("Character", name)));
}

std::vector<Vec3> CharacterTracker::AllPositions() const {
  std::vector<Vec3> people;
  for (const auto& [id, actor] : actors_) people.push_back(actor.position);
  return people;
}

int CharacterTracker::CompareSidesWithPortraits(const DialogueSlideDefinition& slide) const {
  const Actor *left = Find(slide.LeftSideActorId), *right = Find(slide.RightSideActorId);
  const float distance = left && right ? ScreenOffset(left->position).x - ScreenOffset(right->position).x : 0;
  return (distance > 0) - (distance < 0);
}

CharacterLookType CharacterTracker::TakeLookType(const DialogueSlideDefinition& slide) {
  const auto speaker = actors_.find(slide.SpeakerId());
  const bool hasTurned = speaker != actors_.end() && std::exchange(speaker->second.hasTurned, false);
  return hasTurned ? CharacterLookType::ListenerOnly : CharacterLookType::Both;
}

void CharacterTracker::CheckSpeakerIsVisible(const DialogueSlideDefinition& slide) const {
  constexpr float kNear = 1;
  const Actor *speaker = Find(slide.SpeakerId()), *listener = Find(slide.ListenerId());
  if (!speaker) return;
  const auto& hiddenAt = speaker->isSmall ? state_.survey.catsHiddenAt : state_.survey.peopleHiddenAt;
  if (const auto hidden = hiddenAt.find(speaker->waypoint); hidden != hiddenAt.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker->name, hidden->first, hidden->second);
  for (const auto& [id, other] : actors_) {
    const Vec3 offset = other.position - speaker->position;
    const bool isCloseInFront =
        !other.isSmall && glm::dot(offset, kViewAxis) < 0 && glm::length(offset) < kNear;
    if (&other != speaker && (&other == listener || isCloseInFront) && CanHideEachOtherOnScreen(offset))
      throw Mistake("'{}' and '{}' hide each other", speaker->name, other.name);
  }
  if (listener && !speaker->isSmall && !listener->isSmall &&
      AreTooCloseForGestures(listener->position - speaker->position))
    throw Mistake("'{}' and '{}' stand too close together for their gestures", speaker->name, listener->name);
}

void CharacterTracker::CheckWalk(const Actor& walker, Vec3 goal) const {
  constexpr float kWidthOfShoulders = 0.5f;
  if (walker.isSmall) return;
  const Vec3 way = goal - walker.position;
  for (const auto& [id, other] : actors_) {
    const Vec3 offset = other.position - walker.position;
    const float fraction = glm::dot(offset, way) / std::max(glm::dot(way, way), 1.f);
    const bool isOnWay =
        fraction > 0 && fraction < 1 && glm::length(offset - fraction * way) < kWidthOfShoulders;
    if (&other != &walker && isOnWay) throw Mistake("'{}' walks through '{}'", walker.name, other.name);
  }
}

void CharacterTracker::CheckWork(const Actor& worker, const Work& work) const {
  for (const auto& [id, other] : actors_) {
    const Vec3 offset = other.position - worker.position;
    if (&other != &worker && glm::dot(offset, kViewAxis) < 0 && CanHideEachOtherOnScreen(offset))
      throw Mistake("'{}' works at '{}' behind '{}'", worker.name, worker.lookTarget, other.name);
  }
  const Furniture* furniture = state_.survey.FindFurniture(worker.lookTarget);
  if (furniture && !work.meets && IsHiddenAtWork(worker.position, *furniture, work.reach))
    throw Mistake("'{}' works behind '{}', where nobody sees it", worker.name, worker.lookTarget);
}

// The helper walks straight towards the chosen object, and may overlap the edges of other furniture, but not
// stand in the middle of it.
void CharacterTracker::CheckHelper(const Furniture& chosen, const std::string& name) const {
  constexpr float kLongestWay = 2.7f, kReach = 0.5f, kAllowedOverlap = 0.25f;
  const Actor* helper = nullptr;
  Vec3 wayOfHelper{kLongestWay, 0, 0};
  for (const auto& [id, actor] : actors_) {
    const Vec3 way = Vantorel::Museum::Horizontal(chosen.box.ClosestPoint(actor.position) - actor.position);
    if (actor.isSmall || glm::length(way) >= glm::length(wayOfHelper)) continue;
    helper = &actor;
    wayOfHelper = way;
  }
  if (!helper || glm::length(wayOfHelper) <= kReach) return;
  const Vec3 destination = helper->position + wayOfHelper - kReach * glm::normalize(wayOfHelper);
  for (const auto& [other, furniture] : state_.survey.furniture) {
    const Engine::Rect& outline = state_.restored.contains(other) ? furniture.restored : furniture.found;
    const bool isVisible = outline.width > 0;
    const Engine::Box inside{furniture.box.min + kAllowedOverlap, furniture.box.max - kAllowedOverlap};
    if (isVisible && inside.Contains({destination.x, inside.Centre().y, destination.z}))
      throw Mistake("'{}' would help at '{}' and stand inside '{}'", helper->name, name, other);
  }
}

}  // namespace ContentBuilder::Story
