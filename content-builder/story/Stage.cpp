#include "story/Stage.h"

#include <set>

#include "story/Ways.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

void Stage::Follow(const Line& call) {
  static const std::set<std::string> moves{"Character.WalkTo", "Character.InitialTaskSpawn",
                                           "Character.Spawn", "Character.TweenTo", "Character.Sit"};
  const bool leaves = call.words[0] == "Character.Remove";
  if (!leaves && !moves.contains(call.words[0])) return;
  const std::string& name = call.values.at("character");
  const CharacterId id(draft_.glossary.Id("Character", name));
  if (leaves) {
    actors_.erase(id);
  } else {
    actors_[id] = {name, call.values.at("waypoint")};
  }
}

void Stage::CheckSight(const DialogueSlideDefinition& slide) const {
  const Actor *speaker = Find(slide.SpeakerId()), *listener = Find(slide.ListenerId());
  if (!speaker) return;
  if (const auto hidden = draft_.ground.hidden.find(speaker->waypoint); hidden != draft_.ground.hidden.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker->name, hidden->first, hidden->second);

  constexpr float kShoulders = 0.7f, kHeight = 1.8f;
  if (!listener) return;
  const Vec3 between = PositionOf(*listener) - PositionOf(*speaker);
  if (std::abs(glm::dot(between, kViewRight)) < kShoulders && std::abs(glm::dot(between, kViewUp)) < kHeight)
    throw Mistake("'{}' and '{}' hide each other", speaker->name, listener->name);
}

const Stage::Actor* Stage::Find(CharacterId character) const {
  const auto actor = actors_.find(character);
  return actor == actors_.end() ? nullptr : &actor->second;
}

Vec3 Stage::PositionOf(const Actor& actor) const {
  return std::ranges::find(draft_.content.Waypoints, actor.waypoint, &WaypointDefinition::Name)->Position;
}

}  // namespace ContentBuilder::Story
