#pragma once

#include "museum/world/characters/CharacterInstance.h"

// How somebody gets onto a seat, and up again.
namespace Vantorel::Museum::Seats {

// How far before a seat one's feet are, to which they go while she rises.
inline constexpr float kBeforeSeat = 0.35f;

// Whoever stands beside the seat goes before it, turns her back to it, and sits down backwards, all in one
// go, so many units above the waypoint. Animals, and who isn't told which way to face, sit down where they
// are.
Engine::Routine SitDown(Engine::Ref<CharacterInstance> character, Engine::Vec3 seat,
                        std::optional<float> heading, float height);
// She goes to that place, or else comes down from that height. The script may have gone on and sent her
// elsewhere before she is up.
Engine::Routine GetUp(Engine::Ref<CharacterInstance> character, std::optional<Engine::Vec3> goal,
                      float height);
// Her feet go to the floor before it while she rises.
void Leave(CharacterInstance& character, float floor);

}  // namespace Vantorel::Museum::Seats
