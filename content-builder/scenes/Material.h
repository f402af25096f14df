#pragma once

#include <memory>

#include "scenes/Colours.h"

namespace ContentBuilder {

enum class Pattern { Plain, Wood, Planks, Bricks, Tiles, Marble };

// A point on one side of a 3D shape.
struct SurfacePoint {
  vec2 uv{};  // position from 0 to 1 across this side of the shape
  // Position in metres. On boxes and slabs, it is measured from the origin of the room, so that a pattern
  // continues from one box to the next.
  vec2 uvInMetres{};
  vec2 surfaceSize{};   // width and height of this side of the shape in metres
  float shapeSeed = 0;  // random number of the shape, from 0 to 1
};

// The material of a 3D shape: a pattern in two colours, and optionally a picture on top of it.
struct Material {
  Pattern pattern = Pattern::Plain;
  vec3 firstColour{}, secondColour{};
  float size = 0.2f;  // size in metres of a plank, brick, tile or spot
  // The strength of the random differences in brightness between 3D shapes, such as neighbouring boxes. With
  // 0, they join without a visible seam, unless the pattern is Wood or Marble. The planks or bricks within a
  // pattern differ in any case.
  float brightnessVariation = 0.12f;
  float gloss = 0, metal = 0, glass = 0, glow = 0;
  bool mustStayFreeOfObjects = false;  // for example a painting, on which nothing may hang
  bool hasVerticalPlanks = false;

  std::shared_ptr<const LinearColourPicture> picture;
  // The picture repeats after this distance. With 0, it is stretched over each side.
  float pictureRepeatMetres = 0;
  bool isCutOut = false;  // true if the shape has holes where the picture is transparent

  vec3 ColourAt(const SurfacePoint& point) const;
  // Returns the colour of the picture with premultiplied alpha.
  vec4 TextureColourAt(const SurfacePoint& point) const;
  vec3 MeanColour() const { return (firstColour + secondColour) * 0.5f; }
};

}  // namespace ContentBuilder
