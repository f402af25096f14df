#pragma once

#include "story/Draft.h"

// Where people stand and where the camera looks. Most such places are waypoints of the rooms; the others lie
// where their names say, and are entered when a script uses them.
namespace ContentBuilder::Story {

// The thing at which one stands there, beside it ("lobby/desk-side") or at work ("lobby/desk-work") too.
std::string ThingAt(const std::string& waypoint);

// An unknown waypoint is a Mistake.
Engine::Vec3 PositionOf(const std::string& waypoint, const Draft& draft);

// Enters "lobby/desk-work", where one works at it and is seen, a few steps from "lobby/desk", and
// "lobby/desk+lobby/desk-side", the middle of a picture that shows both who stand there.
void EnterPlace(const std::string& name, Draft& draft);
// Gives the name of the waypoint there, to a tenth of a tile.
std::string EnterPlace(Engine::Vec3 position, Draft& draft);

// Whether people who stand so far apart would be seen as one when they move their arms.
bool AreInEachOthersWay(Engine::Vec3 apart);

// Whether the thing itself hides whoever has come up to it from there, so that it is within her reach.
bool IsHiddenAtWork(Engine::Vec3 place, const Thing& thing, float reach);

}  // namespace ContentBuilder::Story
