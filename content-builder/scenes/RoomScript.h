#pragma once

#include <map>
#include <string>
#include <vector>

namespace ContentBuilder {

// A line in the script that describes a room or another 3D model, with the lines that are indented below it.
struct RoomScriptLine {
  std::string where;  // file name and line number
  std::string keyword;
  std::vector<std::string> words;
  std::map<std::string, std::string> options;  // written name=value
  std::vector<RoomScriptLine> body;
};

using RoomScript = std::vector<RoomScriptLine>;

RoomScript ParseRoomScript(const std::string& text, const std::string& fileName);

}  // namespace ContentBuilder
