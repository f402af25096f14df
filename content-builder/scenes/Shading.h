#pragma once

#include "scenes/Lighting.h"

namespace ContentBuilder {

// The light that comes back along a ray from where it has met a face.
vec3 Shade(const Room& room, const Hit& hit, vec3 position, vec3 step, const Exposure& exposure);

}  // namespace ContentBuilder
