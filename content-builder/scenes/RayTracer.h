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

  SurfacePoint Skin() const;
  // Returns the normal on the side from which the ray came.
  vec3 Normal(vec3 step) const;
};

// Finds the faces of a room that rays hit. It uses a tree of bounding boxes, and tests four boxes or faces at
// a time.
class RayTracer {
 public:
  explicit RayTracer(const Room& room);

  std::optional<Hit> Trace(vec3 from, vec3 step, float farthest = 1000) const;
  // Returns whether something blocks the light between two points. Glowing materials don't block it.
  bool IsLightBlocked(vec3 from, vec3 step, float farthest) const;

 private:
  using Float4 = float __attribute__((vector_size(16)));

  struct Branch {
    Float4 bounds[2][3];  // lowest and highest corner of four boxes, by axis
    int children[4];      // index of a branch, or ~index of a leaf
  };
  struct Leaf {
    Float4 origin[3], first[3], second[3];
    int faces[4];
  };
  struct BoundedFace {
    vec3 low, high;
    int face;
  };

  int BuildTree(std::span<BoundedFace> boundedFaces);
  static size_t SplitFaces(std::span<BoundedFace> boundedFaces);
  template <bool forLight>
  std::optional<Hit> Search(vec3 from, vec3 step, float farthest) const;
  template <bool forLight>
  void SearchLeaf(const Leaf& leaf, vec3 from, vec3 step, Hit& nearest) const;

  const Room& room_;
  std::vector<Branch> branches_;
  std::vector<Leaf> leaves_;
  int root_ = 0;
};

}  // namespace ContentBuilder
