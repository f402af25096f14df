#pragma once

#include "Json.h"
#include "museum/ModelSprite.h"
#include "museum/RoomContents.h"

namespace ContentBuilder {

// Returns how far the painted shadow extends on the floor around the object's box.
float ShadowWidthAroundModelInMetres(const ModelSprite& sprite);

// Returns the model file of a simple solid, on which the game projects the painted picture of a design. The
// solid consists of the three sides of the object's box that the camera sees, and of the floor around it for
// the shadow. Parts where the picture is transparent are left out. There are two special cases:
// - Characters can walk on the object, for example on a bridge. Then the solid has the three sides that face
//   away from the camera, so that the characters are drawn in front of the picture.
// - The object is an open container, such as a crate. A character can stand inside, and is hidden only up to
//   the container's rim.
Json MakeFurnitureModelForGame(const ObjectDesign& design, const ModelSprite& sprite,
                               float shadowWidthMetres);

// Returns a template, which is a tree of nodes, with a square that shows a painted picture to the camera. It
// is for objects that are not furniture.
Json MakeBillboardNodes(const std::string& pictureFile, const ModelSpriteMeasures& measures);

// Returns a template with a node for each moving or shining effect on a piece of furniture, such as a flame.
// Furniture is not in the depth buffer, so it can't hide an effect that is drawn after it. Characters can.
Json MakeVisualEffectNodes(const std::vector<Effect>& effects);

// Returns the width and the depth of the area on which characters can't walk, as fractions of the model's
// width and depth. The rest of the model is floor with a shadow.
vec2 ObstacleSizeRelativeToModel(const ModelSprite& sprite, float shadowWidthAroundObstacle);

}  // namespace ContentBuilder
