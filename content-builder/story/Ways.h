#pragma once

#include "story/Compiler.h"

namespace ContentBuilder::Story {

// Puts up the building as the game does and furnishes it with each look in turn. From one waypoint it tries
// the way to every other, and from the camera the sight of who stands there.
Ground Survey(const Vantorel::Museum::RenoJsonContainer& rooms);

// The one where people meet, which stands for the whole group.
const Vantorel::Museum::ObjectDefinition* OneOf(const Vantorel::Museum::ObjectGroupDefinition& group,
                                                const Vantorel::Museum::RenoJsonContainer& rooms);

}  // namespace ContentBuilder::Story
