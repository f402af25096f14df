/*
 * Turns the names of places in a script into waypoints, and judges where a character can work and
 * be seen. A named place is derived from waypoints that the draft already holds, so those have to
 * be entered first. Each new place goes into both the glossary and the list of waypoints, and a
 * name that the glossary knows is not entered again.
 */
#include "story/Places.h"

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using Engine::Vec2;
using Engine::Vec3;

namespace {

// Replaces only the id and the name, so a copy of an existing waypoint passes its other fields on
// to the new one.
void Enter(const std::string& name, WaypointDefinition waypoint, Draft& draft) {
  waypoint.WaypointId = WaypointId(StableId(name));
  waypoint.Name = name;
  draft.glossary.Define("Waypoint", name, waypoint.WaypointId);
  draft.content.Waypoints.push_back(waypoint);
}

// The reference points into the list of waypoints. Enter can move that list when it adds to it, so
// callers copy the waypoint first.
const WaypointDefinition& WaypointCalled(const std::string& name, const Draft& draft) {
  const auto waypoint = std::ranges::find(draft.content.Waypoints, name, &WaypointDefinition::Name);
  if (waypoint == draft.content.Waypoints.end()) throw Mistake("there is no Waypoint '{}'", name);
  return *waypoint;
}

// Returns the best place to work at an object. Places where the object doesn't hide the character come first,
// then those with enough distance to a character at the "-side" waypoint, and then those on the shortest way
// from `start`.
Vec3 WorkplaceAt(const std::string& name, Vec3 start, const Draft& draft) {
  constexpr float kReach = 0.2f;
  const Thing* thing = draft.ground.FindThing(name);
  if (!thing || thing->workplaces.empty()) throw Mistake("nobody could be seen working at '{}'", name);
  const std::string beside = name + "-side";
  const bool isMet = draft.glossary.Knows("Waypoint", beside);
  const Vec3 other = isMet ? PositionOf(beside, draft) : Vec3(), goal = thing->box.Centre();
  // Tuples are compared from left to right and false comes before true, so a visible place wins
  // however long the way to it is. Without a "-side" waypoint, the second value is false for each
  // place.
  return std::ranges::min(thing->workplaces, {}, [&](Vec3 place) {
    return std::tuple(IsHiddenAtWork(place, *thing, kReach), isMet && AreInEachOthersWay(place - other),
                      glm::distance(start, place) + glm::distance(place, goal));
  });
}

}  // namespace

// A missing suffix gives npos, the largest value. The minimum is then the other suffix, or the
// whole name is kept.
std::string ThingAt(const std::string& waypoint) {
  return waypoint.substr(0, std::min(waypoint.find("-side"), waypoint.find("-work")));
}

Vec3 PositionOf(const std::string& waypoint, const Draft& draft) {
  return WaypointCalled(waypoint, draft).Position;
}

// A name of any other form adds nothing and isn't a Mistake here, but PositionOf will throw when
// it is asked for that name.
void EnterPlace(const std::string& name, Draft& draft) {
  constexpr Vec3 kFeetToBelt{0, 1, 0};
  if (draft.glossary.Knows("Waypoint", name)) return;
  if (name.ends_with("-work")) {
    WaypointDefinition place = WaypointCalled(ThingAt(name), draft);
    place.Position = WorkplaceAt(ThingAt(name), place.Position, draft);
    Enter(name, place, draft);
  } else if (const auto ends = Split(name, '+'); ends.size() == 2) {
    WaypointDefinition middle = WaypointCalled(ends[0], draft);
    middle.Position = (middle.Position + PositionOf(ends[1], draft)) / 2.f + kFeetToBelt;
    Enter(name, middle, draft);
  }
}

std::string EnterPlace(Vec3 position, Draft& draft) {
  constexpr float kPrecision = 10;
  // Rounding before naming lets close positions share a waypoint: 1.26 and 1.34 both become 1.3.
  position = glm::round(position * kPrecision) / kPrecision;
  const std::string name = fmt::format("{},{},{}", position.x, position.y, position.z);
  if (!draft.glossary.Knows("Waypoint", name)) Enter(name, {.Position = position}, draft);
  return name;
}

bool AreInEachOthersWay(Vec3 apart) {
  constexpr Vec2 kReach{1.15f, 0.9f};
  return glm::all(glm::lessThan(glm::abs(ScreenOffset(apart)), kReach));
}

bool IsHiddenAtWork(Vec3 place, const Thing& thing, float reach) {
  constexpr Vec2 kBody{0.35f, 1.4f};  // distance from the feet to each side, and upwards
  constexpr float kChest = 1.1f;
  const Vec3 way = Horizontal(thing.box.ClosestPoint(place) - place);
  const float distance = glm::length(way);
  // At distance 0.5 with a reach of 0.2, the factor is 0.6, so the place moves 0.3 closer and ends
  // 0.2 away. The condition also prevents a division by zero if the place touches the box.
  if (distance > reach) place += way * (1 - reach / distance);
  const Engine::Rect& picture = thing.restored.width > 0 ? thing.restored : thing.found;
  const Vec2 feet = ScreenOffset(place);
  const Engine::Ray sight{place + kChest * Engine::kUp, -glm::normalize(kViewAxis)};
  // Besides the line of sight, the painted outline must cover the body. With the feet at x = 5, it
  // has to begin before 4.65 and end after 5.35.
  return sight.DistanceTo(thing.box) && picture.x < feet.x - kBody.x && picture.Right() > feet.x + kBody.x &&
         picture.Top() > feet.y + kBody.y;
}

}  // namespace ContentBuilder::Story
