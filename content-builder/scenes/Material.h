#pragma once

#include <memory>

#include "scenes/Colours.h"

namespace ContentBuilder {

enum class Pattern { Plain, Wood, Planks, Bricks, Tiles, Marble };

// A place on the skin of a solid.
struct SkinPoint {
  vec2 share{};   // from 0 to 1 across the side
  vec2 metres{};  // goes on from one solid to its neighbour
  vec2 extent{};  // of the side, in metres
  float seed = 0;
};

// What a solid is made of: a pattern in two colours, and perhaps a picture painted on it.
struct Material {
  Pattern pattern = Pattern::Plain;
  vec3 first{}, second{};
  float size = 0.2f;   // of a plank, brick, tile or blotch
  float vary = 0.12f;  // how much one solid differs from the next; with 0 they join without a seam
  float gloss = 0, metal = 0, glass = 0, glow = 0;
  bool bare = false;     // nothing is put on it
  bool upright = false;  // planks stand instead of lying

  std::shared_ptr<const Paint> picture;
  float tile = 0;    // metres after which the picture repeats, or 0 to stretch it over each side
  bool cut = false;  // there is nothing where the picture is transparent

  vec3 ColourAt(const SkinPoint& point) const;
  vec4 PictureAt(const SkinPoint& point) const;
  vec3 MeanColour() const { return (first + second) * 0.5f; }
};

}  // namespace ContentBuilder
