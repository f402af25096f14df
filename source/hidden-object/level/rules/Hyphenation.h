#pragma once

#include <string>

namespace HiddenObject {

// Inserts a hyphen and a line break into words of more than ten letters, so that the name of an item fits a
// narrow slot. The break is between two syllables, as near to the middle of the word as possible.
std::string Hyphenated(std::string_view name);

}  // namespace HiddenObject
