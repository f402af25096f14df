#pragma once

#include <fmt/format.h>

#include <string>
#include <vector>

namespace Tools::DebugAdmin {

// One line of a report, such as "Current level: 12".
struct Fact {
  Fact(const char* label, bool value) : Fact(label, value ? "True" : "False") {}
  Fact(const char* label, const auto& value) : line(fmt::format("{}: {}\n", label, value)) {}

  std::string line;
};

// Joins the lines and puts the prefix before each one.
inline std::string JoinFacts(const std::vector<Fact>& facts, const std::string& prefix = {}) {
  std::string text;
  for (const Fact& fact : facts) text += prefix + fact.line;
  return text;
}

}  // namespace Tools::DebugAdmin
