#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

// The indices of three points of an outline, in counter-clockwise order.
using Triangle = std::array<int, 3>;

// Splits a closed outline into triangles without adding points. The outline may be concave, and clockwise or
// counter-clockwise. A valid outline with n points results in n - 2 triangles. If the outline crosses itself
// or repeats points, there may be fewer triangles.
std::vector<Triangle> Triangulate(std::span<const Engine::Vec2> outline);

}  // namespace Vantorel::Modelling
