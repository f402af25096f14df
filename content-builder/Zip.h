#pragma once

#include <string>
#include <utility>
#include <vector>

namespace ContentBuilder {

// Returns a ZIP file that contains the given files, which are pairs of name and content. They are not
// compressed, because the largest ones are pictures, which are compressed already. All have the same date, so
// that the same files always give the same bytes.
std::string ToZip(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace ContentBuilder
