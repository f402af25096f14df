#pragma once

#include "engine/base/Rotation.h"
#include "museum/modelling/model/VantorelModelFile.h"
#include "support/TestWorld.h"

// Returns the projected area of all triangles that face this direction, in a shape or in one of its
// submeshes. Triangles that are hidden behind others count, too.
inline float AreaFacing(const Engine::MeshShape& shape, Engine::Vec3 direction,
                        std::optional<size_t> submesh = {}) {
  float area = 0;
  for (size_t s = 0; s < shape.submeshes.size(); ++s) {
    for (size_t i = 0; s == submesh.value_or(s) && i < shape.submeshes[s].size(); i += 3) {
      const auto corner = [&](size_t k) { return shape.positions[shape.submeshes[s][i + k]]; };
      area +=
          std::max(0.f, glm::dot(glm::cross(corner(1) - corner(0), corner(2) - corner(0)), direction) / 2);
    }
  }
  return area;
}
