#pragma once

#include <span>

#include "scenes/Room.h"

namespace ContentBuilder {

// Adds the faces of one shape to a room. Shapes stand on the origin of their frame, unless said otherwise.
class Solid {
 public:
  Solid(std::vector<Face>& faces, const glm::mat4& frame, int material, float seed);

  void Box(vec3 size);
  // Turns an outline of (radius, height), from the bottom up, round the upright axis.
  void Lathe(std::span<const vec2> outline, int sides);
  // Around the origin.
  void Ball(vec3 radii);
  void Rod(vec3 from, vec3 to, float radius, float endRadius);
  // Around the origin and facing the viewer; angles count from the right upwards.
  void Ring(float radius, float thickness, float fromDegrees, float toDegrees);
  // Bends smoothly through points that face the viewer, and has round ends.
  void Tube(std::span<const vec2> points, float radius, float endRadius);
  // A sheet facing the viewer, in upright folds; its top bends forwards, and it is gathered towards the
  // bottom.
  void Sheet(vec2 size, float folds, float foldDepth, float bend, float gather);
  // An outline facing the viewer, all of which can be seen from its first point, made thick.
  void Slab(std::span<const vec2> outline, float depth);

 private:
  void Side(vec3 origin, vec3 across, vec3 up);
  void Add(std::array<Corner, 3> corners, vec2 extent, bool edged);
  // A curved skin whose corners are given by corner(column, row).
  void Net(int columns, int rows, vec2 extent, auto corner);

  std::vector<Face>& faces_;
  glm::mat4 frame_;
  glm::mat3 normalFrame_;
  float scale_;
  int material_;
  float seed_;
};

}  // namespace ContentBuilder
