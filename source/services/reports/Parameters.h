#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

namespace Services {

// A named value of a reported event. The parameters of one event look like this: {{"level", 12}, {"mode",
// "NIGHT"}}.
struct Parameter {
  std::string name;
  std::variant<int64_t, double, bool, std::string> value;

  bool operator==(const Parameter&) const = default;
};

using Parameters = std::vector<Parameter>;

inline Parameters operator+(Parameters first, const Parameters& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

}  // namespace Services
