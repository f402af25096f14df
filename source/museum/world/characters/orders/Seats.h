#pragma once

#include "museum/world/characters/CharacterInstance.h"

// How somebody gets onto a seat, and up again.
namespace Vantorel::Museum::Seats {

// How far before a seat the feet are of whoever sits on it.
inline constexpr float kBeforeSeat = 0.35f;

// Whoever stands beside the seat goes before it, turns her back to it, and sits down backwards, all in one
// go. She then sits that high above the seat's place. Animals, and whoever isn't told which way to face, sit
// down where they are.
Engine::Routine SitDown(Engine::Ref<CharacterInstance> character, Engine::Vec3 seat,
                        std::optional<float> heading, float height);
// She gets up and goes to that place, or else comes down from that height. That is over when she is sent
// elsewhere before she is up.
Engine::Routine GetUp(Engine::Ref<CharacterInstance> character, std::optional<Engine::Vec3> goal,
                      float height);
// Takes her from the seat to the floor before it while she rises.
void Leave(CharacterInstance& character, float floor);

}  // namespace Vantorel::Museum::Seats
