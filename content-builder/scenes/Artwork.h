#pragma once

#include "scenes/Catalogue.h"

namespace ContentBuilder {

// Converts a direction to an axis, which is the same for opposite directions: a vector with twice the angle.
// The dot product of two axes is positive if they are nearly parallel, and negative if they are nearly
// perpendicular.
inline vec2 AxisOf(vec2 direction) {
  return {direction.x * direction.x - direction.y * direction.y, 2 * direction.x * direction.y};
}

// The picture of a thing that can be hidden, and measurements of it. It is made once for all pictures of a
// room.
struct Artwork {
  Artwork(Thing thing, LinearPicture picture);

  Thing thing;
  LinearPicture picture;
  std::vector<vec2> points;  // evenly distributed pixels that the thing covers
  float length = 0;          // the longer side of the thing, in pixels of its picture
  float area = 0;
  vec2 axis{};    // the thing's main axis (see AxisOf); its length is 1 for a needle and 0 for a disc
  vec3 colour{};  // the mean colour, as displayed on the screen
};

}  // namespace ContentBuilder
