#include "story/Stage.h"

#include <set>

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

void Stage::Follow(const Line& call) {
  static const std::set<std::string> moves{"Character.WalkTo", "Character.InitialTaskSpawn",
                                           "Character.Spawn", "Character.TweenTo", "Character.Sit"};
  static const std::set<std::string> work{"Dig", "Sweep", "Wipe", "WaterPlants"};
  const std::string& method = call.words[0];
  if (method.starts_with("Camera.") && method != "Camera.Shake") return Aim(call);
  const auto name = call.values.find("character");
  if (name == call.values.end()) return;
  const CharacterId id(draft_.glossary.Id("Character", name->second));
  if (method == "Character.Remove") {
    actors_.erase(id);
  } else if (moves.contains(method)) {
    actors_[id] = {name->second, call.values.at("waypoint")};
  } else if (!Find(id)) {
    return;
  } else if (method == "Character.LookAtObject") {
    actors_[id].thing = call.values.at("object");
  } else if (method == "Character.PlayAnimation" && work.contains(call.values.at("animation"))) {
    CheckWork(actors_[id]);
  }
}

void Stage::Aim(const Line& call) {
  std::vector<Vec3> people;
  for (const auto& [name, value] : call.values) {
    const Actor* actor =
        name.starts_with("character") ? Find(CharacterId(draft_.glossary.Id("Character", value))) : nullptr;
    if (actor) people.push_back(PositionOf(*actor));
  }
  shot_.reset();
  if (call.words[0] != "Camera.PanToCharacters" || people.empty()) return;
  constexpr float kUsualPadding = 0.5f;
  const auto padding = call.values.find("padding");
  shot_.emplace(people, padding == call.values.end() ? kUsualPadding : Number(padding->second));
}

void Stage::CheckWork(const Actor& worker) const {
  constexpr float kStep = 0.5f;
  const auto thing = std::ranges::find(draft_.content.Objects, worker.thing, &ObjectDefinition::Name);
  if (thing == draft_.content.Objects.end()) return;
  const auto distance = [&](const Actor& actor) {
    return glm::distance(PositionOf(actor), Vec3(thing->Position));
  };
  for (const auto& [id, other] : actors_) {
    if (distance(other) < distance(worker) - kStep)
      throw Mistake("'{}' works at '{}' behind '{}'", worker.name, worker.thing, other.name);
  }
}

void Stage::CheckSight(const DialogueSlideDefinition& slide) const {
  const Actor *speaker = Find(slide.SpeakerId()), *listener = Find(slide.ListenerId());
  if (!speaker) return;
  const auto& covers = speaker->name == "cat" ? draft_.ground.hidesCat : draft_.ground.hidden;
  if (const auto hidden = covers.find(speaker->waypoint); hidden != covers.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker->name, hidden->first, hidden->second);

  constexpr float kNearer = 1;
  for (const auto& [id, other] : actors_) {
    const Vec3 apart = PositionOf(other) - PositionOf(*speaker);
    const bool isRightBefore = glm::dot(apart, kViewAxis) < 0 && glm::length(apart) < kNearer;
    if (&other != speaker && (&other == listener || isRightBefore) && HideEachOther(apart))
      throw Mistake("'{}' and '{}' hide each other", speaker->name, other.name);
  }
  if (listener) CheckThing(*speaker, *listener);
}

void Stage::CheckThing(const Actor& speaker, const Actor& listener) const {
  constexpr float kLeastSeen = 0.7f;
  const auto thingAt = [](const std::string& waypoint) { return waypoint.substr(0, waypoint.find("-side")); };
  const auto thing = draft_.ground.things.find(thingAt(speaker.waypoint));
  if (!shot_ || thing == draft_.ground.things.end() || thingAt(listener.waypoint) != thing->first) return;
  if (shot_->ShareSeen(thing->second) < kLeastSeen)
    throw Mistake("'{}' is talked about behind people and words", thing->first);
}

const Stage::Actor* Stage::Find(CharacterId character) const {
  const auto actor = actors_.find(character);
  return actor == actors_.end() ? nullptr : &actor->second;
}

Vec3 Stage::PositionOf(const Actor& actor) const {
  return std::ranges::find(draft_.content.Waypoints, actor.waypoint, &WaypointDefinition::Name)->Position;
}

}  // namespace ContentBuilder::Story
