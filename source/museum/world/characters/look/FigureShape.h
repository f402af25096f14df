#pragma once

#include "engine/base/Json.h"
#include "engine/render/MeshShape.h"

namespace Vantorel::Museum {

// One of the simple solids of which a figure's parts are put together.
struct FigureShape {
  enum class Kind { Ball, Cube, Cylinder, Turned, Tube, Face, Patch, Wire };

  Kind kind = Kind::Ball;
  Engine::Vec3 at{0}, size{1}, turn{0};
  bool mirrored = false;        // there is a second one on the other side
  bool isFine = false;          // it is smoother than others of its size
  int swatch = 0;               // of the skin's four by four, counted as one reads
  Engine::Vec2 shade{0.5f, 0};  // how much of the dark lower edge of its swatch its bottom and its top show

  // In place of a swatch, the part of the skin that is wrapped round it from the middle of its back: left,
  // bottom, right and top, each from 0 to 1. For a patch it is the part of its own picture.
  Engine::Vec4 picture{0};
  Engine::Color color;  // multiplies what it shows

  // Turned about y: radius and height from bottom to top, and perhaps how opaque it is there.
  std::vector<Engine::Vec2> profile;
  std::vector<float> opacities;
  // How high its lower edge lies all round, from the middle of its back by her left side; none leaves it
  // level.
  std::vector<float> hem;
  // How many folds it falls in, and how deep they are at its lower edge as a share of its width.
  Engine::Vec2 folds{0};
  // How often its widest edge rises and falls all round, and how far, as a brim does; several add up.
  std::vector<Engine::Vec2> waves;
  // A tube: the points along its middle, each with its radius, from its lower to its upper end. Those of a
  // wire, as of glasses, are degrees to the right and up on a face, and how far above it they lie.
  std::vector<Engine::Vec4> path;
  // What shapes it further: heights from its lower to its upper end, how wide and how deep it is there as a
  // share of what it would be, and how far forward it lies.
  std::vector<Engine::Vec4> build;
  Engine::Vec4 degrees{0};  // only this piece of a face, from left, bottom to right, top
  FIELDS(kind, at, size, turn, mirrored, isFine, swatch, shade, picture, color, profile, opacities, hem,
         folds, waves, path, build, degrees)
};
ENUM_NAMES(FigureShape::Kind, Ball, Cube, Cylinder, Turned, Tube, Face, Patch, Wire)

// The ball that a head is. A Face and the patches and wires on it take it from here, and say only how much
// larger they are.
struct FigureFace {
  Engine::Vec3 at{0}, size{1};
  std::vector<Engine::Vec4> build;
  // What gives it lips and a chin seen from the side: heights from its lower to its upper end, how far its
  // middle stands out there, and how far to the sides that reaches.
  std::vector<Engine::Vec4> profile;
  FIELDS(at, size, build, profile)
};

bool LiesOnFace(const FigureShape& shape);

struct FigureDetail {
  int segments;            // of what is as wide as a head; smaller things have fewer
  float smallest = 0;      // what is smaller is left out
  bool isRounded = false;  // outlines and paths are curves, which bend between their points
};
Engine::MeshShape Joined(const std::vector<FigureShape>& shapes, const FigureFace& face,
                         const FigureDetail& detail);

}  // namespace Vantorel::Museum
