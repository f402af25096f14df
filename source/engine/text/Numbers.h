#pragma once

#include <cstdint>
#include <string>

namespace Engine {

// A number as players read it: 1234567 is "1,234,567".
std::string GroupedNumber(int64_t number);

// What the player's language puts between groups; a comma unless set.
void SetGroupSeparator(std::string separator);

}  // namespace Engine
