#pragma once

#include "Json.h"
#include "museum/Cutting.h"
#include "museum/Inventory.h"

namespace ContentBuilder {

// How far a cutting shows anything on the floor beyond the thing's box.
float ApronReach(const Cutting& cutting);

// The model file of the plain solid on which the game projects a cutting: what the picture needs of the three
// sides of its box that the camera sees, and the floor before them for its shadow. Those who walk on it are
// before it, so then it is seen on the other three sides. If the look has a rim, its box is open: characters
// in it are drawn behind the near sides, which end at the rim, and in front of the far sides and the floor.
Json Underpaint(const Look& look, const Cutting& cutting, float apron);

// The template of a square that shows a cutting's picture to the camera, for things that are no furniture.
Json Billboard(const std::string& pictureFile, const Cutting::Measures& measures);

// The template of all that moves or shines on a thing. Furniture hides nothing by depth, but people do.
Json EffectsTemplate(const std::vector<Effect>& effects);

// The share of an underpaint's width and depth that people walk round.
vec2 FootprintShare(const Cutting& cutting, float apron);

}  // namespace ContentBuilder
