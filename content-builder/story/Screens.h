#pragma once

#include "engine/base/Maths.h"

// What the game's screens leave free of a picture. Places in it are told in halves of its height, from its
// middle.
namespace ContentBuilder::Story {

// What lies before a picture: words with their portraits, the looks among which the player chooses, or
// between tasks the balances, the buttons and the notices of new tasks.
enum class Cover { Words, Looks, Buttons };

// The width of the narrowest screen, and of most, as shares of their height.
inline constexpr float kAspect = 4 / 3.f, kWideAspect = 16 / 9.f;
// The balances come back above this when people have talked or the player has chosen.
inline constexpr float kTopOfSight = 0.87f;

// Below this nothing is seen.
float FootOfSight(Cover cover);
bool IsInSight(Engine::Vec2 place, Cover cover, float aspect = kWideAspect);

}  // namespace ContentBuilder::Story
