#include "story/Waypoints.h"

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using Engine::Vec2;
using Engine::Vec3;

namespace {

void AddWaypoint(const std::string& name, WaypointDefinition waypoint, StoryCompilerState& state) {
  waypoint.WaypointId = WaypointId(StableId(name));
  waypoint.Name = name;
  state.symbols.Define("Waypoint", name, waypoint.WaypointId);
  state.content.Waypoints.push_back(waypoint);
}

const WaypointDefinition& FindWaypoint(const std::string& name, const StoryCompilerState& state) {
  const auto waypoint = std::ranges::find(state.content.Waypoints, name, &WaypointDefinition::Name);
  if (waypoint == state.content.Waypoints.end()) throw Mistake("there is no Waypoint '{}'", name);
  return *waypoint;
}

// Returns the best place to work at a piece of furniture. It is a place where the furniture doesn't hide the
// character. Next to the furniture there may be a waypoint for a second character, such as "lobby/desk-side".
// Places with enough distance to it are preferred, and among these the one on the shortest way from `start`.
Vec3 FindWorkplace(const std::string& furnitureName, Vec3 start, const StoryCompilerState& state) {
  constexpr float kWorkingDistance = 0.2f;
  const Furniture* furniture = state.measurements.FindFurniture(furnitureName);
  if (!furniture || furniture->workplaces.empty())
    throw Mistake("there is no place from which a character could visibly work at '{}'", furnitureName);
  const std::string waypointOfSecondCharacter = furnitureName + "-side";
  std::optional<Vec3> positionOfSecondCharacter;
  if (state.symbols.Contains("Waypoint", waypointOfSecondCharacter))
    positionOfSecondCharacter = WaypointPosition(waypointOfSecondCharacter, state);

  // Tuples are compared from left to right, so being visible matters most.
  return std::ranges::min(furniture->workplaces, {}, [&](Vec3 workplace) {
    const bool isHidden = IsWorkerHiddenByFurniture(workplace, *furniture, kWorkingDistance);
    const bool isTooCloseToSecondCharacter =
        positionOfSecondCharacter && AreTooCloseForGestures(workplace - *positionOfSecondCharacter);
    const float wayToFurniture =
        glm::distance(start, workplace) + glm::distance(workplace, furniture->box.Centre());
    return std::tuple(isHidden, isTooCloseToSecondCharacter, wayToFurniture);
  });
}

}  // namespace

std::string ObjectNameOfWaypoint(const std::string& waypointName) {
  return waypointName.substr(0, std::min(waypointName.find("-side"), waypointName.find("-work")));
}

Vec3 WaypointPosition(const std::string& waypointName, const StoryCompilerState& state) {
  return FindWaypoint(waypointName, state).Position;
}

void AddWaypointComputedFromName(const std::string& waypointName, StoryCompilerState& state) {
  if (state.symbols.Contains("Waypoint", waypointName)) return;
  if (waypointName.ends_with("-work")) {
    const std::string furnitureName = ObjectNameOfWaypoint(waypointName);
    WaypointDefinition workplace = FindWaypoint(furnitureName, state);
    workplace.Position = FindWorkplace(furnitureName, workplace.Position, state);
    AddWaypoint(waypointName, workplace, state);
    return;
  }
  const std::vector<std::string> joinedNames = Split(waypointName, '+');
  const bool isMiddleBetweenTwoCharacters = joinedNames.size() == 2;
  if (isMiddleBetweenTwoCharacters) {
    // The camera looks at the characters' waists and not at their feet.
    constexpr Vec3 kFeetToWaist{0, 1, 0};
    WaypointDefinition cameraTarget = FindWaypoint(joinedNames[0], state);
    const Vec3 secondPosition = WaypointPosition(joinedNames[1], state);
    cameraTarget.Position = (cameraTarget.Position + secondPosition) / 2.f + kFeetToWaist;
    AddWaypoint(waypointName, cameraTarget, state);
  }
}

std::string AddWaypointAt(Vec3 position, StoryCompilerState& state) {
  constexpr float kPrecision = 10;
  position = glm::round(position * kPrecision) / kPrecision;
  const std::string name = fmt::format("{},{},{}", position.x, position.y, position.z);
  if (!state.symbols.Contains("Waypoint", name)) AddWaypoint(name, {.Position = position}, state);
  return name;
}

bool AreTooCloseForGestures(Vec3 offsetBetweenCharacters) {
  constexpr Vec2 kSpaceForArms{1.15f, 0.9f};
  return glm::all(glm::lessThan(glm::abs(ScreenOffset(offsetBetweenCharacters)), kSpaceForArms));
}

bool IsWorkerHiddenByFurniture(Vec3 workerPosition, const Furniture& furniture, float workingDistance) {
  constexpr float kHalfBodyWidth = 0.35f, kBodyHeight = 1.4f, kChestHeight = 1.1f;
  const Vec3 wayToFurniture = Horizontal(furniture.box.ClosestPoint(workerPosition) - workerPosition);
  const float distance = glm::length(wayToFurniture);
  if (distance > workingDistance) workerPosition += wayToFurniture * (1 - workingDistance / distance);

  const Vec3 chest = workerPosition + kChestHeight * Engine::kUp;
  const Engine::Ray fromChestToCamera{chest, -glm::normalize(kViewAxis)};
  const bool isFurnitureBeforeChest = fromChestToCamera.DistanceTo(furniture.box).has_value();

  const bool hasRestoredPicture = furniture.restored.width > 0;
  const Engine::Rect& pictureOnScreen = hasRestoredPicture ? furniture.restored : furniture.found;
  const Vec2 feetOnScreen = ScreenOffset(workerPosition);
  const bool doesPictureCoverBody = pictureOnScreen.x < feetOnScreen.x - kHalfBodyWidth &&
                                    pictureOnScreen.Right() > feetOnScreen.x + kHalfBodyWidth &&
                                    pictureOnScreen.Top() > feetOnScreen.y + kBodyHeight;
  return isFurnitureBeforeChest && doesPictureCoverBody;
}

}  // namespace ContentBuilder::Story
