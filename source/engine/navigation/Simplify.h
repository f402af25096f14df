#pragma once

#include <span>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

// Returns the line without the points that deviate by no more than `tolerance` from the simplified line
// (Ramer-Douglas-Peucker algorithm). The first and the last point are kept.
std::vector<Vec3> SimplifyLine(std::span<const Vec3> line, float tolerance);

}  // namespace Engine
