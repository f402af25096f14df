#include "story/Waypoints.h"

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using Engine::Vec2;
using Engine::Vec3;

namespace {

void AddWaypoint(const std::string& name, WaypointDefinition waypoint, CompilerState& state) {
  waypoint.WaypointId = WaypointId(StableId(name));
  waypoint.Name = name;
  state.symbols.Define("Waypoint", name, waypoint.WaypointId);
  state.content.Waypoints.push_back(waypoint);
}

const WaypointDefinition& FindWaypoint(const std::string& name, const CompilerState& state) {
  const auto waypoint = std::ranges::find(state.content.Waypoints, name, &WaypointDefinition::Name);
  if (waypoint == state.content.Waypoints.end()) throw Mistake("there is no Waypoint '{}'", name);
  return *waypoint;
}

// Returns the best place to work at an object. Places where the object doesn't hide the character come first,
// then those with enough distance to a character at the "-side" waypoint, and then those on the shortest way
// from `start`.
Vec3 FindWorkplace(const std::string& name, Vec3 start, const CompilerState& state) {
  constexpr float kReach = 0.2f;
  const Furniture* furniture = state.survey.FindFurniture(name);
  if (!furniture || furniture->workplaces.empty())
    throw Mistake("there is no place from which a character could visibly work at '{}'", name);
  const std::string secondWaypoint = name + "-side";
  const bool hasSecondWaypoint = state.symbols.Contains("Waypoint", secondWaypoint);
  const Vec3 secondPosition = hasSecondWaypoint ? WaypointPosition(secondWaypoint, state) : Vec3(),
             middle = furniture->box.Centre();
  return std::ranges::min(furniture->workplaces, {}, [&](Vec3 position) {
    return std::tuple(IsHiddenAtWork(position, *furniture, kReach),
                      hasSecondWaypoint && AreTooCloseForGestures(position - secondPosition),
                      glm::distance(start, position) + glm::distance(position, middle));
  });
}

}  // namespace

std::string ObjectOfWaypoint(const std::string& waypoint) {
  return waypoint.substr(0, std::min(waypoint.find("-side"), waypoint.find("-work")));
}

Vec3 WaypointPosition(const std::string& waypoint, const CompilerState& state) {
  return FindWaypoint(waypoint, state).Position;
}

void AddComputedWaypoint(const std::string& name, CompilerState& state) {
  constexpr Vec3 kFeetToWaist{0, 1, 0};
  if (state.symbols.Contains("Waypoint", name)) return;
  if (name.ends_with("-work")) {
    WaypointDefinition workplace = FindWaypoint(ObjectOfWaypoint(name), state);
    workplace.Position = FindWorkplace(ObjectOfWaypoint(name), workplace.Position, state);
    AddWaypoint(name, workplace, state);
  } else if (const auto names = Split(name, '+'); names.size() == 2) {
    WaypointDefinition middle = FindWaypoint(names[0], state);
    middle.Position = (middle.Position + WaypointPosition(names[1], state)) / 2.f + kFeetToWaist;
    AddWaypoint(name, middle, state);
  }
}

std::string AddWaypointAt(Vec3 position, CompilerState& state) {
  constexpr float kPrecision = 10;
  position = glm::round(position * kPrecision) / kPrecision;
  const std::string name = fmt::format("{},{},{}", position.x, position.y, position.z);
  if (!state.symbols.Contains("Waypoint", name)) AddWaypoint(name, {.Position = position}, state);
  return name;
}

bool AreTooCloseForGestures(Vec3 apart) {
  constexpr Vec2 kSpaceForArms{1.15f, 0.9f};
  return glm::all(glm::lessThan(glm::abs(ScreenOffset(apart)), kSpaceForArms));
}

bool IsHiddenAtWork(Vec3 position, const Furniture& furniture, float reach) {
  constexpr Vec2 kBody{0.35f, 1.4f};  // distance from the feet to each side, and upwards
  constexpr float kChest = 1.1f;
  const Vec3 way = Horizontal(furniture.box.ClosestPoint(position) - position);
  const float distance = glm::length(way);
  if (distance > reach) position += way * (1 - reach / distance);
  const Engine::Rect& picture = furniture.restored.width > 0 ? furniture.restored : furniture.found;
  const Vec2 feet = ScreenOffset(position);
  const Engine::Ray lineOfSight{position + kChest * Engine::kUp, -glm::normalize(kViewAxis)};
  const bool isBehindPicture =
      picture.x < feet.x - kBody.x && picture.Right() > feet.x + kBody.x && picture.Top() > feet.y + kBody.y;
  return lineOfSight.DistanceTo(furniture.box) && isBehindPicture;
}

}  // namespace ContentBuilder::Story
