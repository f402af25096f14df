#pragma once

#include "scenes/Lighting.h"

namespace ContentBuilder {

// Returns the light that a surface sends to the viewer from the point `position`, where a ray has hit it.
vec3 Shade(const Room& room, const Hit& hit, vec3 position, vec3 viewVector,
           const IncomingLight& incomingLight);

}  // namespace ContentBuilder
