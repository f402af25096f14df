#pragma once

#include "scenes/Catalogue.h"

namespace ContentBuilder {

// A direction without a sign, as the vector of twice its angle: those that agree have a positive product.
inline vec2 GrainOf(vec2 way) {
  return {way.x * way.x - way.y * way.y, 2 * way.x * way.y};
}

// The picture of a thing with its measures, made once for all scenes of a place.
struct Artwork {
  Artwork(Thing thing, Paint picture);

  Thing thing;
  Paint picture;
  std::vector<vec2> points;  // an even sprinkling of the pixels that it covers
  float length = 0;          // its longer side
  float area = 0;
  vec2 grain{};   // along it; of length 1 for a needle, and 0 for a disc
  vec3 colour{};  // the mean, as it looks on the screen
};

}  // namespace ContentBuilder
