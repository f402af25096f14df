#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"

namespace Engine {

// The vertices and triangles of a mesh, as plain data for any thread. A triangle is seen from the side on
// which its corners run clockwise, which is where cross(b - a, c - a) points.
struct MeshShape {
  std::vector<Vec3> positions;
  // Each has one entry for every position, or none.
  std::vector<Vec3> normals;
  std::vector<Vec2> uvs, secondUvs;  // from the bottom left of the picture
  std::vector<Vec4> tangents;        // the way in which u grows, with a w of -1 where the picture is mirrored
  std::vector<Color> colors;
  // Three indices a triangle, in one list for each material.
  std::vector<std::vector<uint32_t>> submeshes;

  // These are one unit across, about the origin. The square is seen from -z; the cylinder stands along y.
  static MeshShape Square();
  static MeshShape Shard();  // a square with broken corners
  static MeshShape Cube();
  static MeshShape Ball(int segments = 24);
  static MeshShape Cylinder(int segments = 24);

  // From the normals and the first uvs.
  void RecalculateTangents();

  // Adds another shape at a place, submesh to submesh, with its colours multiplied. Second uvs and tangents
  // are lost.
  void Append(const MeshShape& other, const Mat4& place = Mat4(1), const Color& color = {});

  // Whether the lists fit each other and every index has its vertex.
  bool IsSound() const;
};

}  // namespace Engine
