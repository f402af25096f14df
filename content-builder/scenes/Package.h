#pragma once

#include "scenes/Scene.h"

namespace ContentBuilder {

// The bytes of the zip file from which the game loads a scene.
std::string ToPackage(const Scene& scene, const std::string& preview);

// The JPEG file of a scene with all its layers, made smaller by a factor.
std::string ToPreview(const Scene& scene, int factor = 3);

}  // namespace ContentBuilder
