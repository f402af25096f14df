#pragma once

#include "Json.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Sight, length, pixels, seen, least, contrast)

// How the findable things of a place show, by scene index.
using Measures = std::vector<std::vector<Sight>>;

// A table of how hard the search is at each scene index, over all the places.
std::string DescribeCurve(const std::vector<Measures>& places);

}  // namespace ContentBuilder
