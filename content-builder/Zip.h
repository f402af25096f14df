#pragma once

#include <string>
#include <utility>
#include <vector>

namespace ContentBuilder {

// From names and bytes. The files are stored as they are, since pictures don't shrink, and all bear the same
// date.
std::string ToZip(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace ContentBuilder
