#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"

namespace Engine {

// The vertices and triangles of a mesh. They are plain data, which any thread can use. A triangle is visible
// from the side on which its corners run clockwise. The vector cross(b - a, c - a) points to this side.
struct MeshShape {
  std::vector<Vec3> positions;
  // Each of the following lists has one entry for every position, or is empty.
  std::vector<Vec3> normals;
  std::vector<Vec2> uvs, secondUvs;  // measured from the bottom left of the picture
  // The direction in which u grows; w is -1 where the picture is mirrored, otherwise 1.
  std::vector<Vec4> tangents;
  std::vector<Color> colors;
  // One list of triangles for each material, with three indices per triangle.
  std::vector<std::vector<uint32_t>> submeshes;

  // These functions create basic shapes with a size of one unit and their centre at the origin. The square is
  // visible from -z. The axis of the cylinder is the y axis.
  static MeshShape Square();
  static MeshShape Shard();  // an irregular pentagon, like a piece of broken glass
  static MeshShape Cube();
  static MeshShape Ball(int segments = 24);
  static MeshShape Cylinder(int segments = 24);

  // Computes the tangents from the normals and the first uvs.
  void RecalculateTangents();

  // Adds the triangles of another shape, transformed by `transform`, to the submeshes with the same index.
  // The colours of the other shape are multiplied with `color`. The second uvs and the tangents are deleted.
  void Append(const MeshShape& other, const Mat4& transform = Mat4(1), const Color& color = {});

  // Returns whether the lists have matching lengths and all indices are valid.
  bool IsValid() const;
};

}  // namespace Engine
