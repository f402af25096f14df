/*
 * Creates the vertices of a turned shape row by row, then joins neighbouring rows with triangles.
 * Both steps rely on the same layout: column c of row r has the index r * rowLength + c. Each row
 * ends with a second vertex at the place of its first, so the texture can reach u = 1 where it
 * began with u = 0.
 */
#include "engine/render/Lathe.h"

#include "engine/base/Rotation.h"

namespace Engine {

MeshShape Turned(size_t rows, int segments,
                 const std::function<OutlinePoint(size_t row, float turnFraction)>& outline) {
  MeshShape mesh;
  for (size_t row = 0; row < rows; ++row) {
    for (int segment = 0; segment <= segments; ++segment) {
      const float turnFraction = static_cast<float>(segment) / static_cast<float>(segments);
      const Vec3 outwards = FromYaw(-360 * turnFraction) * -kForward;
      const auto [position, normal] = outline(row, turnFraction);
      mesh.positions.push_back(outwards * position.x + kUp * position.y);
      mesh.normals.push_back(DirectionOf(outwards * normal.x + kUp * normal.y));
      mesh.uvs.emplace_back(turnFraction, 0);
    }
  }
  const size_t rowLength = segments + 1, top = mesh.positions.size() - rowLength;
  for (size_t i = 0; i < mesh.uvs.size(); ++i) {
    // v is the height between the bottom and top row of the same column, so heights of 0, 1 and 4
    // give 0, 0.25 and 1. The tiny minimum prevents a division by zero if both rows are equally
    // high.
    const float begin = mesh.positions[i % rowLength].y, end = mesh.positions[top + i % rowLength].y;
    mesh.uvs[i].y = (mesh.positions[i].y - begin) / std::max(end - begin, 1e-6f);
  }
  AddTrianglesBetweenVertexRows(mesh, rowLength);
  return mesh;
}

void AddTrianglesBetweenVertexRows(MeshShape& mesh, uint32_t verticesPerRow) {
  auto& indices = mesh.submeshes.emplace_back();
  const auto& positions = mesh.positions;
  // Triangles without an area occur if a row is a single point, or has the same positions as the row below.
  const auto addUnlessEmpty = [&](uint32_t a, uint32_t b, uint32_t c) {
    const bool hasArea =
        positions[a] != positions[b] && positions[b] != positions[c] && positions[c] != positions[a];
    if (hasArea) indices.insert(indices.end(), {a, b, c});
  };
  for (uint32_t corner = 0; corner + verticesPerRow < positions.size(); ++corner) {
    const bool isLastInRow = (corner + 1) % verticesPerRow == 0;
    if (isLastInRow) continue;
    const uint32_t above = corner + verticesPerRow;
    // With 5 vertices per row, corner 0 gives the triangles 0, 5, 6 and 0, 6, 1, which are
    // clockwise from outside.
    addUnlessEmpty(corner, above, above + 1);
    addUnlessEmpty(corner, above + 1, corner + 1);
  }
}

}  // namespace Engine
