#pragma once

#include <map>
#include <string>
#include <vector>

namespace ContentBuilder {

// A line of a room's plan, with the lines that are indented below it.
struct Step {
  std::string where;  // file and line
  std::string verb;
  std::vector<std::string> words;
  std::map<std::string, std::string> options;  // written name=value
  std::vector<Step> body;
};

using Plan = std::vector<Step>;

Plan ReadPlan(const std::string& text, const std::string& fileName);

}  // namespace ContentBuilder
