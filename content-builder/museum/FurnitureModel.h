#pragma once

#include "Json.h"
#include "museum/ModelSprite.h"
#include "museum/RoomContents.h"

namespace ContentBuilder {

// Returns how far the painted shadow extends on the floor around the object's box.
float ShadowWidthAroundModelInMetres(const ModelSprite& sprite);

// Returns the model file of a simple solid, on which the game projects the painted picture of a design. The
// solid consists of the three sides of the object's box that the camera sees, and of the floor around it for
// the shadow. Parts where the picture is transparent are left out. If characters walk on the object, the
// picture is on the three far sides of the box instead, so that it is drawn behind them. In an open
// container, such as a crate, a character can stand: the near sides of the box are only as high as the
// container's rim and hide the character's lower part, and the far sides and the floor are drawn behind the
// character.
Json MakeFurnitureModelForGame(const ObjectDesign& design, const ModelSprite& sprite,
                               float shadowWidthMetres);

// Returns a template, which is a tree of nodes, with a square that shows a painted picture to the camera. It
// is for objects that are not furniture.
Json MakeBillboardNodes(const std::string& pictureFile, const ModelSpriteMeasures& measures);

// Returns a template with a node for each moving or shining effect on a piece of furniture, such as a flame.
// Furniture is not in the depth buffer, so it can't hide an effect that is drawn after it. Characters can.
Json MakeVisualEffectNodes(const std::vector<Effect>& effects);

// Returns the fractions of the width and depth of a furniture model on which characters can't walk. The rest
// is floor with a shadow.
vec2 UnwalkableFractionsOfWidthAndDepth(const ModelSprite& sprite, float shadowWidthMetres);

}  // namespace ContentBuilder
