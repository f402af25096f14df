#pragma once

#include <optional>
#include <set>

#include "scenes/Formula.h"
#include "scenes/Grid.h"
#include "scenes/Plan.h"

namespace ContentBuilder {

// What a line in the description of a room can refer to: its coordinate system, and named numbers and
// materials.
struct Scope {
  glm::mat4 frame{1};
  Numbers numbers;
  std::map<std::string, std::string> materials;  // materials for the parameters of a part, such as "wood"
};

// Reads the values in a line of a room's description one after the other, and its options by name.
class Arguments {
 public:
  Arguments(const PlanLine& step, const Scope& scope, Dice& dice) : step_(step), scope_(scope), dice_(dice) {}

  bool HasMore() const { return next_ < step_.words.size(); }
  const std::string& Word();
  float Number();
  vec2 Pair();
  vec3 Triple();
  std::vector<vec2> Outline();
  // Reads a colour and its strength, and returns their product.
  vec3 Light();
  // Reads a position and the options turn, tilt, roll and scale. Returns them as a transformation to the
  // coordinates of the room.
  glm::mat4 Frame();

  std::optional<std::string> Text(const std::string& option);
  float Option(const std::string& option, float otherwise);

  // Throws if the line has values that were not read, or unknown options.
  void CheckAllUsed() const;

 private:
  const PlanLine& step_;
  const Scope& scope_;
  Dice& dice_;
  size_t next_ = 0;
  std::set<std::string> asked_;
};

}  // namespace ContentBuilder
