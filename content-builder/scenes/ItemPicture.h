#pragma once

#include "scenes/ItemCatalogue.h"

namespace ContentBuilder {

// Returns a vector with twice the angle of `direction` and the square of its length. It describes an axis,
// which is like a line without an arrowhead: two opposite directions have the same axis. The dot product of
// two axes is positive if they are nearly parallel, and negative if they are nearly perpendicular.
inline vec2 WithDoubledAngle(vec2 direction) {
  return {direction.x * direction.x - direction.y * direction.y, 2 * direction.x * direction.y};
}

// The picture of an item that can be hidden in a level, and measurements of this picture. All levels in the
// same room share it.
struct ItemPicture {
  ItemPicture(HideableItem item, LinearColourPicture picture);

  HideableItem item;
  LinearColourPicture picture;
  std::vector<vec2> sampledOpaquePixels;  // evenly distributed pixels that the item covers
  float length = 0;                       // the longer side of the item, in pixels of its picture
  float area = 0;                         // number of pixels that the item covers
  // The direction in which the item is longest. It is stored with twice its angle, so that opposite
  // directions are equal (see WithDoubledAngle). The length of this vector tells how elongated the item is:
  // it is 1 for a needle and 0 for a disc.
  vec2 mainAxis{};
  vec3 meanScreenColour{};
};

}  // namespace ContentBuilder
