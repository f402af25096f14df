#pragma once

#include <functional>

#include "engine/render/MeshShape.h"

namespace Engine {

// A point of an outline that is turned about the y axis, with x away from it. The normal has any length.
struct OutlinePoint {
  Vec2 position, normal;
};

// Each row, from the bottom to the top, goes once round from the middle of the back, and may do so at
// changing heights. One that stands twice makes a sharp edge.
MeshShape Turned(size_t rows, int segments,
                 const std::function<OutlinePoint(size_t row, float round)>& outline);

// Makes triangles of vertices that lie in rows from bottom to top, each from left to right as seen from
// outside.
void JoinRows(MeshShape& mesh, uint32_t rowLength);

}  // namespace Engine
