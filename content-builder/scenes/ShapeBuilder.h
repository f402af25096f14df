#pragma once

#include <span>

#include "scenes/Room.h"

namespace ContentBuilder {

// Whether the edges of a flat surface are painted lighter than the rest, so that they look worn.
enum class WornEdges { None, Visible };

// Adds the faces of one shape to a room. Unless noted otherwise, the shape stands on the origin of its
// coordinate system.
class ShapeBuilder {
 public:
  ShapeBuilder(std::vector<Face>& faces, const glm::mat4& transform, int material, float shapeSeed);

  void AddBox(vec3 size);
  // Makes a round shape by rotating an outline around the vertical axis. The outline consists of (radius,
  // height) pairs from the bottom to the top.
  void AddLathe(std::span<const vec2> outline, int sides);
  // The centre of the ball is the origin.
  void AddBall(vec3 radii);
  void AddRod(vec3 from, vec3 to, float radius, float endRadius);
  // A ring around the origin that faces the viewer, or a part of one. It consists of a bent tube. Angles
  // start at the right and increase anticlockwise.
  void AddRing(float ringRadius, float tubeRadius, float fromDegrees, float toDegrees);
  // A tube with round ends that bends smoothly through the points. They are on a plane that faces the viewer.
  void AddTube(std::span<const vec2> curvePoints, float radius, float endRadius);
  // A sheet that faces the viewer, with vertical folds. Its top can be bent towards the viewer.
  // `narrowingAtBottom` is the fraction by which its lower part is narrower, as in a tied curtain.
  void AddSheet(vec2 size, float folds, float foldDepth, float bendDegrees, float narrowingAtBottom);
  // A plate with this outline that faces the viewer. The straight lines from the first point of the outline
  // to all its other points must stay inside the outline.
  void AddSlab(std::span<const vec2> outline, float thickness);

 private:
  void AddTriangle(std::array<Corner, 3> corners, vec2 sizeOfWholeSurface,
                   WornEdges edgesOfWholeSurface = WornEdges::None);
  // `across` and `up` lead from the first corner to its two neighbours.
  void AddRectangle(vec3 firstCorner, vec3 across, vec3 up);
  // Adds a curved surface that consists of triangles. getCornerAt(column, row) returns a Corner of the grid.
  void AddTriangleGrid(int columns, int rows, vec2 sizeOfWholeSurface, auto getCornerAt);
  void AddRoundEnd(vec2 endOfTube, float radius);

  std::vector<Face>& faces_;
  glm::mat4 transform_;
  glm::mat3 normalTransform_;
  float scale_;
  int material_;
  float shapeSeed_;
};

}  // namespace ContentBuilder
