/*
 * Keeps a picture of who stands where while a script is read, and throws a Mistake when a call or
 * a slide would look wrong. Follow changes this picture call by call, so calls must arrive in the
 * order of the script. The checks and queries read the same map of actors, and a check made in
 * Follow compares a character with the others as they stood before the call. CheckSight and
 * Crossing judge a slide by the places that earlier calls left behind.
 */
#include "story/Stage.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Places.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

void Stage::Follow(const Line& call) {
  const Staging staging = StagingOf(call);
  if (staging == Staging::OffersLooks) {
    const std::string& name = call.Value("object");
    if (const Thing* chosen = draft_.ground.FindThing(name)) CheckHelp(*chosen, name);
    for (auto& [id, actor] : actors_) actor.thing = name;  // the game turns all characters to the object
  }
  if (!call.values.contains("character")) return;
  const std::string& name = call.Value("character");
  const CharacterId id(draft_.glossary.Id("Character", name));
  // Looked up before anything changes, because the branches below need her old place and have to
  // know whether she was there at all.
  const auto known = actors_.find(id);
  if (TakesHerThere(call)) {
    const std::string& waypoint = call.Value("waypoint");
    const Vec3 place = PositionOf(waypoint, draft_);
    // Only a character who walks needs a free path. Others can be moved into furniture, for example onto a
    // seat.
    const bool walks = staging == Staging::Walks || staging == Staging::WalksIn ||
                       (staging == Staging::Appears && call.ValueOr("fade_in") != "false");
    if (const auto way = draft_.ground.blocked.find(waypoint); walks && way != draft_.ground.blocked.end())
      throw Mistake("'{}' can't be walked to when {}", waypoint, way->second);
    // Has to come before the assignment below, which overwrites the place where the walk begins.
    if (known != actors_.end() && staging == Staging::Walks) CheckWalk(known->second, place);
    // Replaces the whole actor, so moving also clears the thing she had turned to and her isTurned
    // flag.
    actors_[id] = {name, waypoint, place, draft_.small.contains(name)};
  } else if (known == actors_.end()) {
    // Calls that don't bring a character in are ignored while she isn't there.
    return;
  } else if (staging == Staging::Leaves) {
    actors_.erase(known);
  } else if (staging == Staging::LooksAtThing || staging == Staging::LooksAtCamera) {
    // Without an object this becomes empty, so CheckWork no longer judges her by an earlier thing.
    known->second.thing = call.ValueOr("object");
    known->second.isTurned = true;
  } else if (const auto work = draft_.ground.works.find(call.ValueOr("animation"));
             work != draft_.ground.works.end()) {
    CheckWork(known->second, work->second);
  }
}

const Stage::Actor* Stage::Find(CharacterId character) const {
  const auto actor = actors_.find(character);
  return actor == actors_.end() ? nullptr : &actor->second;
}

const Stage::Actor* Stage::Find(const std::string& name) const {
  return Find(CharacterId(draft_.glossary.Id("Character", name)));
}

std::vector<Vec3> Stage::Everybody() const {
  std::vector<Vec3> people;
  for (const auto& [id, actor] : actors_) people.push_back(actor.place);
  return people;
}

int Stage::Crossing(const DialogueSlideDefinition& slide) const {
  const Actor *left = Find(slide.LeftSideActorId), *right = Find(slide.RightSideActorId);
  const float way = left && right ? ScreenOffset(left->place).x - ScreenOffset(right->place).x : 0;
  // Gives the sign of the difference. If the left one is at x = 3 and the right one at x = 1, way
  // is 2 and the result is 1 - 0 = 1. Equal positions give 0, just as a missing character does.
  return (way > 0) - (way < 0);
}

CharacterLookType Stage::WhoLooksUp(const DialogueSlideDefinition& slide) {
  const auto speaker = actors_.find(slide.SpeakerId());
  // Reading the flag also clears it, so only the first slide after a turn gets ListenerOnly.
  // Asking twice for the same slide would give a different answer.
  const bool isTurned = speaker != actors_.end() && std::exchange(speaker->second.isTurned, false);
  return isTurned ? CharacterLookType::ListenerOnly : CharacterLookType::Both;
}

void Stage::CheckSight(const DialogueSlideDefinition& slide) const {
  constexpr float kNearer = 1;
  const Actor *speaker = Find(slide.SpeakerId()), *listener = Find(slide.ListenerId());
  if (!speaker) return;
  const auto& hides = speaker->isSmall ? draft_.ground.hidesCats : draft_.ground.hidesPeople;
  if (const auto hidden = hides.find(speaker->waypoint); hidden != hides.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker->name, hidden->first, hidden->second);
  for (const auto& [id, other] : actors_) {
    const Vec3 apart = other.place - speaker->place;
    const bool isRightBefore =
        !other.isSmall && glm::dot(apart, kViewAxis) < 0 && glm::length(apart) < kNearer;
    // The listener is compared at any distance and whatever her size, others only if they are
    // tall, in front of the speaker and nearer than kNearer. Comparing addresses works because
    // Find returns pointers into actors_.
    if (&other != speaker && (&other == listener || isRightBefore) && HideEachOther(apart))
      throw Mistake("'{}' and '{}' hide each other", speaker->name, other.name);
  }
  if (listener && !speaker->isSmall && !listener->isSmall &&
      AreInEachOthersWay(listener->place - speaker->place))
    throw Mistake("'{}' and '{}' have no room for their arms", speaker->name, listener->name);
}

void Stage::CheckWalk(const Actor& walker, Vec3 goal) const {
  constexpr float kShoulders = 0.5f;
  if (walker.isSmall) return;
  const Vec3 way = goal - walker.place;
  for (const auto& [id, other] : actors_) {
    const Vec3 offset = other.place - walker.place;
    // The share of the walk at which the other is passed. On a walk from (0, 0, 0) to (4, 0, 0),
    // somebody at (2, 0, 0.3) has the share 8 / 16 = 0.5 and is 0.3 from the path, which is less
    // than kShoulders. The minimum of 1 avoids a division by zero when the goal is where she
    // already stands.
    const float share = glm::dot(offset, way) / std::max(glm::dot(way, way), 1.f);
    const bool isOnTheWay = share > 0 && share < 1 && glm::length(offset - share * way) < kShoulders;
    if (&other != &walker && isOnTheWay) throw Mistake("'{}' walks through '{}'", walker.name, other.name);
  }
}

void Stage::CheckWork(const Actor& worker, const Work& work) const {
  for (const auto& [id, other] : actors_) {
    const Vec3 apart = other.place - worker.place;
    if (&other != &worker && glm::dot(apart, kViewAxis) < 0 && HideEachOther(apart))
      throw Mistake("'{}' works at '{}' behind '{}'", worker.name, worker.thing, other.name);
  }
  const Thing* thing = draft_.ground.FindThing(worker.thing);
  // Skipped when the thing she last turned to is unknown, or when the work has `meets` set.
  if (thing && !work.meets && IsHiddenAtWork(worker.place, *thing, work.reach))
    throw Mistake("'{}' works behind '{}', where nobody sees it", worker.name, worker.thing);
}

// The helper walks straight towards the chosen object, and may overlap the edges of other furniture, but not
// stand in the middle of it.
void Stage::CheckHelp(const Thing& chosen, const std::string& name) const {
  constexpr float kFarthest = 2.7f, kReach = 0.5f, kTouches = 0.25f;
  const Actor* helper = nullptr;
  // Starts as a vector of the greatest length allowed, so that the loop finds the nearest helper
  // and leaves out those who are too far away in one comparison.
  Vec3 way{kFarthest, 0, 0};
  for (const auto& [id, actor] : actors_) {
    const Vec3 hers = Vantorel::Museum::Horizontal(chosen.box.ClosestPoint(actor.place) - actor.place);
    if (actor.isSmall || glm::length(hers) >= glm::length(way)) continue;
    helper = &actor;
    way = hers;
  }
  // Whoever is within reach stays where she is. This also keeps a zero vector away from normalize.
  if (!helper || glm::length(way) <= kReach) return;
  // Stops short of the object by kReach: with 2 to go, she walks 1.5.
  const Vec3 place = helper->place + way - kReach * glm::normalize(way);
  for (const auto& [other, thing] : draft_.ground.things) {
    const bool isThere = (draft_.restored.contains(other) ? thing.restored : thing.found).width > 0;
    const Engine::Box inside{thing.box.min + kTouches, thing.box.max - kTouches};
    // Takes the height from the box itself, so only the position on the floor counts.
    if (isThere && inside.Contains({place.x, inside.Centre().y, place.z}))
      throw Mistake("'{}' would lend a hand at '{}' in the midst of '{}'", helper->name, name, other);
  }
}

}  // namespace ContentBuilder::Story
