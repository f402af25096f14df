#include "story/Stage.h"

#include <set>

#include "story/Ways.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

namespace {

constexpr float kShoulders = 0.7f;  // less than that between two on the screen, and one hides the other
constexpr float kHeight = 1.8f;

const std::set<std::string> kMoves{"Character.WalkTo", "Character.InitialTaskSpawn", "Character.Spawn",
                                   "Character.TweenTo", "Character.Sit"};

}  // namespace

void Stage::Follow(const Line& call) {
  const auto named =
      call.values.find(call.values.contains("character_from") ? "character_from" : "character");
  const std::string& method = call.words[0];
  if (!method.starts_with("Character.") || named == call.values.end()) return;
  Actor& actor = actors_[draft_.glossary.Id("Character", named->second)];
  actor.name = named->second;
  if (kMoves.contains(method)) {
    actor.place = call.values.at("waypoint");
    actor.isSeated = method == "Character.Sit";
  } else if (method == "Character.Remove") {
    actor.place.clear();
  } else if (!method.starts_with("Character.LookAt")) {
    return;
  }
  actor.facing.clear();
}

std::vector<Line> Stage::Pose(DialogueSlideDefinition& slide) {
  std::array<Actor*, 2> sides{Find(slide.LeftSideActorId), Find(slide.RightSideActorId)};
  Actor* speaker = sides[slide.TalkingSide];
  if (!speaker) return {};
  CheckSight(*speaker, sides[1 - slide.TalkingSide]);

  slide.ActorAutoLook = CharacterLookType::Disabled;
  std::vector<Line> turns;
  for (const size_t side : {0, 1}) {
    Actor *actor = sides[side], *other = sides[1 - side];
    if (!actor || actor->isSeated) continue;
    const float way = other ? glm::dot(PositionOf(other->place) - PositionOf(actor->place), kViewRight) : 0;
    const std::string facing = PointBefore(actor->place, way == 0 ? side == 0 : way > 0);
    if (std::exchange(actor->facing, facing) == facing) continue;
    turns.push_back({.words = {"Character.LookAtWaypoint"},
                     .values = {{"character", actor->name}, {"waypoint", facing}, {"timeout", "0"}}});
  }
  return turns;
}

Stage::Actor* Stage::Find(int character) {
  const auto actor = actors_.find(character);
  return actor == actors_.end() || actor->second.place.empty() ? nullptr : &actor->second;
}

Vec3 Stage::PositionOf(const std::string& waypoint) const {
  return std::ranges::find(draft_.content.Waypoints, waypoint, &WaypointDefinition::Name)->Position;
}

void Stage::CheckSight(const Actor& speaker, const Actor* listener) const {
  if (const auto hidden = draft_.ground.hidden.find(speaker.place); hidden != draft_.ground.hidden.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker.name, hidden->first, hidden->second);
  if (!listener) return;
  const Vec3 between = PositionOf(listener->place) - PositionOf(speaker.place);
  const float rise = glm::dot(between, kViewUp);
  if (std::abs(glm::dot(between, kViewRight)) < kShoulders && std::abs(rise) < kHeight)
    throw Mistake("'{}' and '{}' hide each other", speaker.name, listener->name);
}

std::string Stage::PointBefore(const std::string& place, bool isToTheRight) {
  const std::string name = fmt::format("{} {}", isToTheRight ? "right before" : "left before", place);
  if (draft_.glossary.Knows("Waypoint", name)) return name;
  const Vec3 towardsUs = glm::normalize(Vec3(-kViewUp.x, 0, -kViewUp.z));
  const Vec3 point = PositionOf(place) + towardsUs + (isToTheRight ? kViewRight : -kViewRight);
  draft_.glossary.Define("Waypoint", name, StableId(name));
  draft_.content.Waypoints.push_back({.WaypointId = StableId(name), .Name = name, .Position = point});
  return name;
}

}  // namespace ContentBuilder::Story
