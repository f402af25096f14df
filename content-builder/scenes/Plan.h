#pragma once

#include <map>
#include <string>
#include <vector>

namespace ContentBuilder {

// A line in the description of a room, with the lines that are indented below it.
struct Step {
  std::string where;  // file name and line number
  std::string verb;
  std::vector<std::string> words;
  std::map<std::string, std::string> options;  // written name=value
  std::vector<Step> body;
};

using Plan = std::vector<Step>;

Plan ReadPlan(const std::string& text, const std::string& fileName);

}  // namespace ContentBuilder
