#pragma once

#include <span>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

// The line without the points that bend it by no more than the tolerance (Ramer-Douglas-Peucker). Both ends
// stay.
std::vector<Vec3> SimplifyLine(std::span<const Vec3> line, float tolerance);

}  // namespace Engine
