#pragma once

#include "story/Compiler.h"

namespace ContentBuilder::Story {

// The axes of the game's camera.
inline const Engine::Vec3 kViewForward = glm::normalize(Engine::Vec3(1, -1, 1)),
                          kViewRight = glm::normalize(Engine::Vec3(1, 0, -1)),
                          kViewUp = glm::normalize(Engine::Vec3(1, 2, 1));

// Puts up the building as the game does and furnishes it with each look in turn. From the entrance it tries
// the way to every waypoint, and from the camera the sight of who stands there.
Ground Survey(const Vantorel::Museum::RenoJsonContainer& rooms);

}  // namespace ContentBuilder::Story
