#pragma once

#include <functional>

#include "engine/render/MeshShape.h"

namespace Engine {

// A point of an outline that is rotated around the y axis to create a mesh, such as a vase. x is the distance
// from the axis. The normal can have any length.
struct OutlinePoint {
  Vec2 position, normal;
};

// Creates a mesh by rotating an outline around the y axis. `outline` returns the outline's point for a row,
// where row 0 is at the bottom. It can depend on `turnFraction`, which goes from 0 to 1 during a full turn
// that starts at the back (-z). Two rows with equal positions and different normals create a sharp edge.
MeshShape Turned(size_t rows, int segments,
                 const std::function<OutlinePoint(size_t row, float turnFraction)>& outline);

// Adds triangles between rows of vertices. The rows must be in the order from bottom to top, and the vertices
// of each row from left to right, as seen from outside.
void AddTrianglesBetweenVertexRows(MeshShape& mesh, uint32_t verticesPerRow);

}  // namespace Engine
