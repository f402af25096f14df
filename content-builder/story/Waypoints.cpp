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

// Returns the place beside a piece of furniture where a second character can stand and talk with the worker.
// For the furniture "lobby/desk", this is the waypoint "lobby/desk-side". Returns nullopt if there is no such
// waypoint.
std::optional<Vec3> FindPlaceOfConversationPartner(const std::string& furnitureName,
                                                   const StoryCompilerState& state) {
  const std::string waypoint = furnitureName + "-side";
  if (!state.symbols.Contains("Waypoint", waypoint)) return std::nullopt;
  return WaypointPosition(waypoint, state);
}

// Returns the best place to work at a piece of furniture. If possible, the furniture doesn't hide the
// character there. Places with enough distance to the worker's conversation partner are preferred, and among
// these the one on the shortest way from `start` to the furniture.
Vec3 FindWorkerPosition(const std::string& furnitureName, Vec3 start, const StoryCompilerState& state) {
  constexpr float kWorkingDistance = 0.2f;  // tiles
  const Furniture* furniture = state.museum.FindFurniture(furnitureName);
  if (!furniture || furniture->workerPositions.empty())
    throw Mistake("there is no place from which a character could visibly work at '{}'", furnitureName);
  const std::optional<Vec3> placeOfConversationPartner = FindPlaceOfConversationPartner(furnitureName, state);

  // Tuples are compared from left to right, so being visible matters most.
  return std::ranges::min(furniture->workerPositions, {}, [&](Vec3 workerPosition) {
    const bool isHidden = IsWorkerHiddenByFurniture(workerPosition, *furniture, kWorkingDistance);
    const bool isTooCloseToConversationPartner =
        placeOfConversationPartner && AreTooCloseForGestures(workerPosition - *placeOfConversationPartner);
    const float lengthOfWay =
        glm::distance(start, workerPosition) + glm::distance(workerPosition, furniture->box.Centre());
    return std::tuple(isHidden, isTooCloseToConversationPartner, lengthOfWay);
  });
}

void AddWaypointForWorker(const std::string& waypointName, StoryCompilerState& state) {
  const std::string furnitureName = NameOfObjectAtWaypoint(waypointName);
  WaypointDefinition waypoint = FindWaypoint(furnitureName, state);
  waypoint.Position = FindWorkerPosition(furnitureName, waypoint.Position, state);
  AddWaypoint(waypointName, waypoint, state);
}

// Adds a waypoint in the middle between two others, for a camera that shows the characters at both.
void AddCameraTargetBetween(const std::string& firstWaypoint, const std::string& secondWaypoint,
                            const std::string& newName, StoryCompilerState& state) {
  constexpr Vec3 kFeetToWaist{0, 1, 0};  // the camera looks at the characters' waists
  WaypointDefinition cameraTarget = FindWaypoint(firstWaypoint, state);
  const Vec3 secondPosition = WaypointPosition(secondWaypoint, state);
  cameraTarget.Position = (cameraTarget.Position + secondPosition) / 2.f + kFeetToWaist;
  AddWaypoint(newName, cameraTarget, state);
}

// Returns where the character stands while working. If the furniture is out of reach, the character first
// steps closer.
Vec3 PositionWithFurnitureInReach(Vec3 workerPosition, const Furniture& furniture, float workingDistance) {
  const Vec3 wayToFurniture = Horizontal(furniture.box.ClosestPoint(workerPosition) - workerPosition);
  const float distance = glm::length(wayToFurniture);
  if (distance > workingDistance) workerPosition += wayToFurniture * (1 - workingDistance / distance);
  return workerPosition;
}

bool DoesOutlineCoverBody(const Engine::Rect& outline, Vec2 feetOnScreen) {
  constexpr float kHalfBodyWidth = 0.35f, kBodyHeight = 1.4f;
  return outline.x < feetOnScreen.x - kHalfBodyWidth && outline.Right() > feetOnScreen.x + kHalfBodyWidth &&
         outline.Top() > feetOnScreen.y + kBodyHeight;
}

}  // namespace

std::string NameOfObjectAtWaypoint(const std::string& waypointName) {
  return waypointName.substr(0, std::min(waypointName.find("-side"), waypointName.find("-work")));
}

Vec3 WaypointPosition(const std::string& waypointName, const StoryCompilerState& stateWithWaypoints) {
  return FindWaypoint(waypointName, stateWithWaypoints).Position;
}

void AddWaypointIfNameEncodesPosition(const std::string& waypointName, StoryCompilerState& state) {
  if (state.symbols.Contains("Waypoint", waypointName)) return;
  if (waypointName.ends_with("-work")) return AddWaypointForWorker(waypointName, state);
  const std::vector<std::string> joinedNames = Split(waypointName, '+');
  if (joinedNames.size() == 2) AddCameraTargetBetween(joinedNames[0], joinedNames[1], waypointName, state);
}

std::string AddWaypointAndReturnName(Vec3 position, StoryCompilerState& state) {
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
  constexpr float kUpperBodyHeight = 1.1f;
  const Vec3 feetDuringWork = PositionWithFurnitureInReach(workerPosition, furniture, workingDistance);
  const Vec3 upperBody = feetDuringWork + kUpperBodyHeight * Engine::kUp;
  const Engine::Ray fromUpperBodyToCamera{upperBody, -glm::normalize(kViewAxis)};
  const bool isBoxInFrontOfWorker = fromUpperBodyToCamera.DistanceTo(furniture.box).has_value();

  const bool isVisibleAfterRepair = furniture.screenOutlineAfterRepair.width > 0;
  const Engine::Rect& furnitureOutline =
      isVisibleAfterRepair ? furniture.screenOutlineAfterRepair : furniture.screenOutlineBeforeRepair;
  const Vec2 feetOnScreen = ScreenOffset(feetDuringWork);
  return isBoxInFrontOfWorker && DoesOutlineCoverBody(furnitureOutline, feetOnScreen);
}

}  // namespace ContentBuilder::Story
