#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

// Three points of a ring by their indices, counter-clockwise.
using Triangle = std::array<int, 3>;

// Fills a closed ring, which may be concave and run either way, without adding points. A sound ring gets two
// triangles fewer than it has points; one that crosses itself or repeats points gets what can be had.
std::vector<Triangle> Triangulate(std::span<const Engine::Vec2> ring);

}  // namespace Vantorel::Modelling
