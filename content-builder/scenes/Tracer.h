#pragma once

#include <optional>
#include <span>

#include "scenes/Room.h"

namespace ContentBuilder {

// Where a ray meets a face.
struct Hit {
  const Face* face = nullptr;
  float distance = 0;  // in steps of the ray
  vec2 weights{};      // of the second and third corner

  SkinPoint Skin() const;
  // Of the side that the ray came from.
  vec3 Normal(vec3 step) const;
};

// Follows rays through a room, by a tree of boxes that are tested four at a time.
class Tracer {
 public:
  explicit Tracer(const Room& room);

  std::optional<Hit> Trace(vec3 from, vec3 step, float farthest = 1000) const;
  // What glows lets light pass.
  bool IsShaded(vec3 from, vec3 step, float farthest) const;

 private:
  using Four = float __attribute__((vector_size(16)));

  struct Branch {
    Four bounds[2][3];  // lowest and highest, by axis
    int children[4];    // a branch, or the complement of a leaf
  };
  struct Leaf {
    Four origin[3], first[3], second[3];
    int faces[4];
  };
  struct Piece {
    vec3 low, high;
    int face;
  };

  int Grow(std::span<Piece> pieces);
  static size_t Divide(std::span<Piece> pieces);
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
