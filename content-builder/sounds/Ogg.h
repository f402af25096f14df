#pragma once

#include <string>
#include <vector>

#include "sounds/Recording.h"

namespace ContentBuilder {

// Returns the bytes of an Ogg Vorbis file that contains these samples.
std::string ToOgg(const std::vector<StereoValue>& samples);

}  // namespace ContentBuilder
