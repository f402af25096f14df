#pragma once

#include "Json.h"
#include "museum/PaintedModel.h"
#include "museum/RoomContents.h"

namespace ContentBuilder {

// Returns how far the painted picture extends on the floor around the object's box, for example with a
// shadow.
float FloorReach(const PaintedModel& painted);

// Returns the model file of a simple solid, on which the game projects the painted picture of a look. The
// solid consists of the three sides of the object's box that the camera sees, and of the floor around it for
// the shadow. Parts where the picture is transparent are left out.
// If characters walk on the object, the picture is on the three far sides of the box instead, so that it is
// drawn behind them. If the look has a rim, its box is open: characters in it are drawn behind the near
// sides, which end at the rim, and in front of the far sides and the floor.
Json MakeFurnitureModel(const Look& look, const PaintedModel& painted, float floorReach);

// Returns a template with a square that shows a painted picture to the camera. It is for things that are not
// furniture.
Json MakeBillboardTemplate(const std::string& pictureFile, const PaintedModel::Measures& measures);

// Returns a template with the effects of a look, such as flames. Furniture is not in the depth buffer, so it
// can't hide an effect that is drawn after it. Characters can.
Json MakeEffectsTemplate(const std::vector<Effect>& effects);

// Returns which fraction of the solid's width and depth blocks the way of characters. The rest is floor with
// a shadow.
vec2 BlockedFraction(const PaintedModel& painted, float floorReach);

}  // namespace ContentBuilder
