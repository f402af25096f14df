#pragma once

#include <cstdint>
#include <string>

namespace Engine {

// Returns a number as text, with separators between groups of three digits, such as "1,234,567".
std::string WithThousandsSeparators(int64_t number);

// Sets the separator for the player's language. The default is a comma.
void SetThousandsSeparator(std::string separator);

}  // namespace Engine
