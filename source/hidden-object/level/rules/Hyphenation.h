#pragma once

#include <string>

namespace HiddenObject {

// For a narrow slot: each word of more than ten letters is divided, at the syllable nearest to its middle.
std::string Hyphenated(std::string_view name);

}  // namespace HiddenObject
