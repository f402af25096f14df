#pragma once

#include "scenes/Catalogue.h"

namespace ContentBuilder {

// Converts a direction to an axis, which is the same for opposite directions: a vector with twice the angle.
// The dot product of two axes is positive if they are nearly parallel, and negative if they are nearly
// perpendicular.
inline vec2 AxisWithDoubledAngle(vec2 direction) {
  return {direction.x * direction.x - direction.y * direction.y, 2 * direction.x * direction.y};
}

// The picture of a thing that can be hidden, and measurements of it. It is made once for all pictures of a
// room.
struct DrawnThing {
  DrawnThing(Thing thing, LinearColourPicture picture);

  Thing thing;
  LinearColourPicture picture;
  std::vector<vec2> coveredPoints;  // evenly distributed pixels that the thing covers
  float length = 0;                 // the longer side of the thing, in pixels of its picture
  float area = 0;                   // number of pixels that the thing covers
  vec2 mainAxis{};  // the direction in which the thing is longest (see AxisWithDoubledAngle); its length is 1
                    // for a needle and 0 for a disc
  vec3 meanColour{};  // as displayed on the screen
};

}  // namespace ContentBuilder
