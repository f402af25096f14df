#pragma once

#include "engine/base/Json.h"
#include "engine/render/MeshShape.h"

namespace Vantorel::Museum {

// One of the simple solids of which the parts of a character's body consist.
struct FigureShape {
  enum class Kind { Ball, Cube, Cylinder, Turned, Tube, Face, Patch, Wire };

  Kind kind = Kind::Ball;
  Engine::Vec3 at{0}, size{1}, turn{0};
  bool mirrored = false;  // adds a mirrored copy on the other side of the body
  bool isFine = false;    // true if the solid is smoother than others of its size
  // Index of a swatch, one of the 4 x 4 small coloured squares in the skin's texture. They are counted from
  // left to right and then downwards.
  int swatch = 0;
  Engine::Vec2 shade{0.5f, 0};  // how dark the swatch is at the solid's bottom and top, from 0 to 1

  // The part of the character's texture that the solid shows: left, bottom, right and top edge, from 0 to 1.
  // If all four numbers are 0, the solid has the colour of `swatch` instead. The picture is wrapped round the
  // solid, and its left and right edges meet in the middle of the back. A shape of the kind Patch, such as
  // the eyes, has a texture of its own, and `picture` is a part of that texture.
  Engine::Vec4 picture{0};
  Engine::Color color;  // multiplied with the texture's colours

  // The outline of a solid of the kind Turned. The solid is made by rotating this outline about the y axis,
  // as on a lathe. Each point has a radius (x) and a height (y), and the first point is at the bottom.
  // `opacities` can contain an opacity for each point.
  std::vector<Engine::Vec2> profile;
  std::vector<float> opacities;
  // The lower edge of a skirt or of hair, as heights at evenly spaced points round the character. The first
  // point is in the middle of the back, and the next ones are on the character's right side. If the list is
  // empty, the edge is level. Only solids of the kind Turned, which are made by rotating `profile`, have this
  // edge.
  std::vector<float> hem;
  // Number of folds, as in a skirt, and their depth at the lower edge as a fraction of the radius.
  Engine::Vec2 folds{0};
  // Waves of the outer edge, as in the brim of a hat. Each element adds waves of the same height all round
  // the edge: x is the number of waves, and y is their height.
  std::vector<Engine::Vec2> waves;
  // Points along the middle line of a Tube or a Wire. For a Tube, x, y and z are the position of the point,
  // and w is the tube's radius there. For a Wire, such as the frame of glasses on the face:
  // x: angle in degrees from the middle of the face to the right, as seen from the front
  // y: angle in degrees from the middle of the face upwards
  // z: distance from the face, as a fraction of the radius of the sphere that forms the face
  // w: the wire's radius
  std::vector<Engine::Vec4> path;
  // Changes the solid's width and depth at several heights, from bottom to top. Each row has a height, a
  // factor for the width, one for the depth, and an offset forwards.
  std::vector<Engine::Vec4> build;
  // For parts of a face: left, bottom, right and top edge, as angles from its middle.
  Engine::Vec4 degrees{0};
  FIELDS(kind, at, size, turn, mirrored, isFine, swatch, shade, picture, color, profile, opacities, hem,
         folds, waves, path, build, degrees)
};
ENUM_NAMES(FigureShape::Kind, Ball, Cube, Cylinder, Turned, Tube, Face, Patch, Wire)

// The sphere that forms a character's face. Shapes of the kinds Face, Patch and Wire lie on this sphere, so
// their own position and size are relative to it.
struct FigureFace {
  Engine::Vec3 at{0}, size{1};
  std::vector<Engine::Vec4> build;
  // The outline of the face as seen from the side, with lips and chin. Each element describes one height,
  // from bottom to top. It contains this height, how far the middle of the face protrudes there, and how far
  // the protruding part extends to each side. The fourth number isn't used.
  std::vector<Engine::Vec4> profile;
  FIELDS(at, size, build, profile)
};

bool IsPartOfFace(const FigureShape& shape);

struct FigureDetail {
  int segments;            // for a solid that is as wide as a head; smaller solids have fewer segments
  float smallest = 0;      // smaller solids are left out
  bool isRounded = false;  // outlines and paths are curves instead of straight lines between their points
};
Engine::MeshShape BuildMesh(const std::vector<FigureShape>& shapes, const FigureFace& face,
                            const FigureDetail& detail);

}  // namespace Vantorel::Museum
