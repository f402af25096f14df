#pragma once

#include "story/CompilerState.h"

// Waypoints: named places where characters stand or the camera looks. Most of them are defined by the rooms.
// The others are computed from their names and added when a script uses them.
namespace ContentBuilder::Story {

// Returns the object to which a waypoint belongs. For "lobby/desk", "lobby/desk-side" and "lobby/desk-work"
// that is "lobby/desk".
std::string ObjectOfWaypoint(const std::string& waypoint);

// Throws a Mistake if the waypoint is unknown.
Engine::Vec3 WaypointPosition(const std::string& waypoint, const CompilerState& state);

// Adds a waypoint with a computed position, if the name has one of two forms. "lobby/desk-work" is a place
// near "lobby/desk" where a character who works at the desk is visible. "lobby/desk+lobby/desk-side" is the
// middle between two waypoints, for a camera that shows the characters at both.
void AddComputedWaypoint(const std::string& name, CompilerState& state);
// Adds a waypoint at this position, rounded to a tenth of a tile, and returns its name.
std::string AddWaypointAt(Engine::Vec3 position, CompilerState& state);

// Returns whether two characters stand so close together that their gestures would overlap on the screen.
// `apart` is the offset between them.
bool AreTooCloseForGestures(Engine::Vec3 apart);

// Returns whether an object hides the character who works at it. If `place` is farther from the object than
// `reach`, the character first steps up to it.
bool IsHiddenAtWork(Engine::Vec3 position, const Furniture& furniture, float reach);

}  // namespace ContentBuilder::Story
