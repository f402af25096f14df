#pragma once

#include <memory>

#include "scenes/Colours.h"

namespace ContentBuilder {

enum class Pattern { Plain, Wood, Planks, Bricks, Tiles, Marble };

// A point on the surface of a solid.
struct SurfacePoint {
  vec2 uv{};      // position from 0 to 1 across the side
  vec2 metres{};  // position in metres, which continues on neighbouring solids, so that patterns fit together
  vec2 extent{};  // size of the side in metres
  float seed = 0;
};

// The material of a 3D shape: a pattern in two colours, and optionally a picture on top of it.
struct Material {
  Pattern pattern = Pattern::Plain;
  vec3 first{}, second{};
  float size = 0.2f;  // size in metres of a plank, brick, tile or spot
  // How much the brightness differs between solids; with 0, neighbours join without a visible seam.
  float vary = 0.12f;
  float gloss = 0, metal = 0, glass = 0, glow = 0;
  bool bare = false;     // true if no things are placed or hung on it, for example on a painting
  bool upright = false;  // true if planks are vertical

  std::shared_ptr<const LinearPicture> picture;
  float tile = 0;    // metres after which the picture repeats; 0 stretches the picture over each side
  bool cut = false;  // true if the solid has holes where the picture is transparent

  vec3 ColourAt(const SurfacePoint& point) const;
  vec4 PictureAt(const SurfacePoint& point) const;
  vec3 MeanColour() const { return (first + second) * 0.5f; }
};

}  // namespace ContentBuilder
