#pragma once

#include <optional>
#include <span>

#include "scenes/Room.h"

namespace ContentBuilder {

// The point where a ray hits a face.
struct Hit {
  const Face* face = nullptr;
  float distance = 0;  // in multiples of the ray's vector
  vec2 weights{};      // weights of the second and the third corner in the interpolation

  SurfacePoint PointOnSurface() const;
  // Returns the normal on the side from which the ray came.
  vec3 Normal(vec3 directionOfIncomingRay) const;
};

using FourFloats = float __attribute__((vector_size(16)));

using NodeReference = int;  // index of a branch, or ~index of a leaf

// A node in the tree of bounding boxes.
struct TreeBranch {
  FourFloats bounds[2][3];  // lowest and highest corner of four boxes; the second index is the axis
  NodeReference children[4];
};

// A leaf of the tree: up to four triangles.
struct FourTriangles {
  // The first corner of each triangle, and the edges from there to the second and the third corner. The index
  // of these arrays is the axis. Each element contains one value for each of the four triangles.
  FourFloats firstCorner[3], edgeToSecond[3], edgeToThird[3];
  int faces[4];
};

// The index of a face and the corners of its bounding box.
struct BoundedFace {
  vec3 low, high;
  int face;
};

// Finds the faces of a room that rays hit. It uses a tree of bounding boxes, and tests four boxes or faces at
// a time.
class RayTracer {
 public:
  explicit RayTracer(const Room& room);

  // Returns the nearest hit. `farthest` is a distance in multiples of the ray's vector, as in Hit.
  std::optional<Hit> Trace(vec3 rayStart, vec3 rayVector, float farthest = 1000) const;
  // Returns whether something blocks the light between two points. Glowing materials don't block it.
  bool IsLightBlocked(vec3 rayStart, vec3 rayVector, float farthest) const;

 private:
  NodeReference BuildTree(std::span<BoundedFace> boundedFaces);
  NodeReference AddLeaf(std::span<const BoundedFace> boundedFaces);
  // If `isShadowRay` is false, these functions find the nearest hit. If it is true, they find any hit that
  // blocks light, which is faster.
  template <bool isShadowRay>
  std::optional<Hit> FindHit(vec3 rayStart, vec3 rayVector, float farthest) const;
  template <bool isShadowRay>
  void TestFourTriangles(const FourTriangles& triangles, vec3 rayStart, vec3 rayVector, Hit& nearest) const;

  const Room& room_;
  std::vector<TreeBranch> branches_;
  std::vector<FourTriangles> leaves_;
  NodeReference root_ = 0;
};

}  // namespace ContentBuilder
