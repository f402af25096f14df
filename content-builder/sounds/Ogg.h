#pragma once

#include <string>
#include <vector>

#include "sounds/Recording.h"

namespace ContentBuilder {

// The bytes of an Ogg Vorbis file with the samples.
std::string ToOgg(const std::vector<Sample>& samples);

}  // namespace ContentBuilder
