#pragma once

#include "story/StoryCompilerState.h"

// Waypoints: named places where characters stand or the camera looks. Many of them are defined by the rooms.
// The others are computed and added while the scripts are compiled.
namespace ContentBuilder::Story {

// Returns the object to which a waypoint belongs. For "lobby/desk", "lobby/desk-side" and "lobby/desk-work"
// that is "lobby/desk".
std::string NameOfObjectAtWaypoint(const std::string& waypointName);

// Throws a Mistake if the waypoint is unknown.
Engine::Vec3 WaypointPosition(const std::string& waypointName, const StoryCompilerState& stateWithWaypoints);

// Adds a waypoint with a computed position, if the name has one of two forms. "lobby/desk-work" is a place
// near "lobby/desk" where a character who works at the desk is visible. "lobby/desk+lobby/desk-side" is the
// middle between two waypoints, for a camera that shows the characters at both.
void AddWaypointIfNameEncodesPosition(const std::string& waypointName, StoryCompilerState& state);
// Adds a waypoint at this position, rounded to a tenth of a tile, and returns its name.
std::string AddWaypointAndReturnName(Engine::Vec3 position, StoryCompilerState& state);

// Returns whether two characters stand so close together that their gestures would overlap on the screen.
bool AreTooCloseForGestures(Engine::Vec3 offsetBetweenCharacters);

// Returns whether a piece of furniture hides the character who works at it. The character first steps closer
// if the distance to the furniture is larger than `workingDistance`.
bool IsWorkerHiddenByFurniture(Engine::Vec3 workerPosition, const Furniture& furniture,
                               float workingDistance);

}  // namespace ContentBuilder::Story
