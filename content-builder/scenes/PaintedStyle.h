#pragma once

#include "scenes/Colours.h"

namespace ContentBuilder {

// The material of a thing's surface, which determines its texture.
enum class Skin { Smooth, Metal, Wood, Cloth, Silk, Leather, Paper, Plant, Fur, Feathers, Stone, Glass };

// Returns the picture of a thing in the painted style of the rooms: with brush strokes that follow its shape,
// less pure colours, dark corners and the texture of the material.
LinearPicture PaintInRoomStyle(const LinearPicture& clean, Skin skin);

}  // namespace ContentBuilder
