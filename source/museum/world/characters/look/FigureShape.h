#pragma once

#include "engine/base/Json.h"
#include "engine/render/MeshShape.h"

namespace Vantorel::Museum {

// One of the simple solids of which a figure's parts are put together.
struct FigureShape {
  enum class Kind { Ball, Cube, Cylinder, Turned, Patch };

  Kind kind = Kind::Ball;
  Engine::Vec3 at{0}, size{1}, turn{0};
  bool mirrored = false;        // there is a second one on the other side
  int swatch = 0;               // of the skin's four by four, counted as one reads
  Engine::Vec2 shade{0.5f, 0};  // how much of the dark lower edge of its swatch its bottom and its top show

  // Turned about y: radius and height from bottom to top, and perhaps how opaque it is there.
  std::vector<Engine::Vec2> profile;
  std::vector<float> opacities;
  // A patch is a piece of the ball's front, in degrees from left, bottom to right, top. It shows that part of
  // its picture.
  Engine::Vec4 degrees{0}, picture{0};
  FIELDS(kind, at, size, turn, mirrored, swatch, shade, profile, opacities, degrees, picture)
};
ENUM_NAMES(FigureShape::Kind, Ball, Cube, Cylinder, Turned, Patch)

struct FigureDetail {
  int segments;        // of what is as wide as a head; smaller things have fewer
  float smallest = 0;  // what is smaller is left out
};
Engine::MeshShape Joined(const std::vector<FigureShape>& shapes, const FigureDetail& detail);

}  // namespace Vantorel::Museum
