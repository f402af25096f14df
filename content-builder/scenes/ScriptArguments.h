#pragma once

#include <optional>
#include <set>

#include "scenes/Formula.h"
#include "scenes/Grid.h"
#include "scenes/RoomScript.h"

namespace ContentBuilder {

// The coordinate system, the named numbers and the named materials that a line of a room's script can use.
struct Scope {
  glm::mat4 transform{1};
  Numbers numbers;
  // A part of a room, such as a table, can have parameters for its materials. This map contains the material
  // of each parameter: "wood" can stand for "oak".
  std::map<std::string, std::string> materials;
};

// Reads the values in a line of a room's script one after the other, and its options by name.
class ScriptArguments {
 public:
  ScriptArguments(const RoomScriptLine& line, const Scope& scope, RandomNumbers& random)
      : line_(line), scope_(scope), random_(random) {}

  bool HasMore() const { return nextValue_ < line_.words.size(); }
  const std::string& ReadWord();
  float ReadNumber();
  vec2 ReadPair();
  vec3 ReadTriple();
  std::vector<vec2> ReadRemainingPairs();
  // Reads a colour and its strength, and returns their product.
  vec3 ReadLightColour();
  // Reads a position and the options turn, tilt, roll and scale. Returns them as a transformation to the
  // coordinates of the room.
  glm::mat4 ReadTransform();

  std::optional<std::string> FindOption(const std::string& optionName);
  float NumberOption(const std::string& optionName, float defaultValue);

  // Throws if the line has values that were not read, or unknown options.
  void CheckAllRead() const;

 private:
  const RoomScriptLine& line_;
  const Scope& scope_;
  RandomNumbers& random_;
  size_t nextValue_ = 0;
  std::set<std::string> readOptions_;
};

}  // namespace ContentBuilder
