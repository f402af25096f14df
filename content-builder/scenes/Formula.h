#pragma once

#include <map>
#include <string>
#include <string_view>

#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

using Numbers = std::map<std::string, float, std::less<>>;

// Calculates a formula such as "w/2-0.1*sin(i*30)". It can contain + - * / % < >, brackets, named numbers,
// and the functions sin and cos (of degrees), sqrt, abs, floor, min, max and rand(low,high).
float Calculate(std::string_view formula, const Numbers& numbers, RandomNumbers& random);

}  // namespace ContentBuilder
