#pragma once

#include <fmt/format.h>

#include <string>
#include <vector>

namespace Tools::DebugAdmin {

// A line of a report.
struct Fact {
  Fact(const char* label, bool value) : Fact(label, value ? "True" : "False") {}
  Fact(const char* label, const auto& value) : line(fmt::format("{}: {}\n", label, value)) {}

  std::string line;
};

// Each begun with the prefix.
inline std::string Lines(const std::vector<Fact>& facts, const std::string& prefix = {}) {
  std::string text;
  for (const Fact& fact : facts) text += prefix + fact.line;
  return text;
}

}  // namespace Tools::DebugAdmin
