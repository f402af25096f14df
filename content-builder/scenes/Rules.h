#pragma once

#include "scenes/Scene.h"

namespace ContentBuilder {

// The game may cut the strips along a scene's border off the screen.
bool IsClearOfBorder(Point at, Size size);

// Throws when a scene is too empty, or asks for something that can't fairly be found.
void CheckRules(const Scene& scene);

}  // namespace ContentBuilder
