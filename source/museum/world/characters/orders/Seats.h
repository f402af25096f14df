#pragma once

#include "museum/world/characters/CharacterInstance.h"

// Lets characters sit down and get up again.
namespace Vantorel::Museum::Seats {

// Distance from the seat's position to the feet of a character who sits on it.
inline constexpr float kFeetToSeatDistance = 0.35f;

// A character near the seat steps in front of it, turns its back to it and sits down. `yawOnSeat` is the yaw
// in degrees of the sitting character, and `heightAboveSeat` is how high it sits above the seat's position.
// Animals, characters without `yawOnSeat`, and characters who are further away walk to the seat and sit down
// where they arrive.
Engine::Routine SitDown(Engine::Ref<CharacterInstance> character, Engine::Vec3 seat,
                        std::optional<float> yawOnSeat, float heightAboveSeat);
// The character gets up and walks to the destination. Without one, it stays where it is, and is lowered from
// the seat to the floor by `seatHeight`. If the character gets another order before it has got up, the rest
// is skipped.
Engine::Routine GetUp(Engine::Ref<CharacterInstance> character, std::optional<Engine::Vec3> destination,
                      float seatHeight);
// Starts to move the character from the seat to the floor in front of it. Meanwhile, the animation shows how
// it gets up. `floorHeight` is the height of the floor.
void StartMovingToFloorInFrontOfSeat(CharacterInstance& character, float floorHeight);

}  // namespace Vantorel::Museum::Seats
