#pragma once

#include "scenes/Colours.h"

namespace ContentBuilder {

// The material that an item seems to consist of. It determines the item's texture.
enum class SurfaceKind {
  Smooth,
  Metal,
  Wood,
  Cloth,
  Silk,
  Leather,
  Paper,
  Plant,
  Fur,
  Feathers,
  Stone,
  Glass
};

// Returns the picture of an item in the painted style of the rooms: with brush strokes that follow its shape,
// less pure colours, stronger contrasts and the texture of the material.
LinearColourPicture PaintInRoomStyle(const LinearColourPicture& original, SurfaceKind surfaceKind);

}  // namespace ContentBuilder
