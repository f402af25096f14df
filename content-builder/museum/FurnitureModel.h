#pragma once

#include "Json.h"
#include "museum/ModelSprite.h"
#include "museum/RoomContents.h"

namespace ContentBuilder {

// Returns how far the painted shadow extends on the floor around the object's box.
float ShadowWidthAroundModelInMetres(const ModelSprite& sprite);

// Returns the model file of a simple 3D shape for a piece of furniture. The game projects the painted picture
// of the furniture onto this shape. Usually, the shape consists of the three sides of the furniture's box
// that the camera sees, and of the floor in front of the box, on which the shadow lies. Some transparent
// areas of the sides are left out, which saves drawing time (see Trimming.h). There are two special cases:
// - Furniture on which characters can walk, such as a bridge: the shape has the three sides of the box that
//   face away from the camera. So the characters are drawn in front of the picture.
// - An open container, such as a crate: the shape has no top. The two front sides end at the container's rim,
//   and the visible part of the inside is added. So a character who stands inside is hidden only up to the
//   rim.
Json MakeFurnitureModelForGame(const ObjectDesign& design, const ModelSprite& sprite,
                               float shadowWidthMetres);

// Returns a template, which is a tree of nodes, with a square that shows a painted picture to the camera. It
// is for objects that are not furniture.
Json MakeBillboardSceneNodes(const std::string& pictureFile, const ModelSpriteMeasures& measures);

// Returns a template, which is a tree of nodes. It has a node for each moving or shining effect on a piece of
// furniture, such as a flame.
Json MakeVisualEffectSceneNodes(const std::vector<Effect>& effects);

// Returns the size of the area that a piece of furniture blocks for characters, as fractions of the width and
// depth of its model in the game. The model is larger than this area, because it includes the floor with the
// furniture's shadow, on which characters can walk.
vec2 ObstacleSizeRelativeToModel(const ModelSprite& sprite, float shadowWidthMetres);

}  // namespace ContentBuilder
