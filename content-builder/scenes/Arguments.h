#pragma once

#include <optional>
#include <set>

#include "scenes/Formula.h"
#include "scenes/Grid.h"
#include "scenes/Plan.h"

namespace ContentBuilder {

// Where a step of a plan is carried out, and the names that it knows.
struct Scope {
  glm::mat4 frame{1};
  Numbers numbers;
  std::map<std::string, std::string> materials;  // handed to a part
};

// Hands out the words of a step one after the other, and its options by name.
class Arguments {
 public:
  Arguments(const Step& step, const Scope& scope, Dice& dice) : step_(step), scope_(scope), dice_(dice) {}

  bool HasMore() const { return next_ < step_.words.size(); }
  const std::string& Word();
  float Number();
  vec2 Pair();
  vec3 Triple();
  std::vector<vec2> Outline();
  // A colour and its strength.
  vec3 Light();
  // A position and the options turn, tilt, roll and scale, within the scope's frame.
  glm::mat4 Frame();

  std::optional<std::string> Text(const std::string& option);
  float Option(const std::string& option, float otherwise);

  // Finds words too many and misspelt options.
  void CheckAllUsed() const;

 private:
  const Step& step_;
  const Scope& scope_;
  Dice& dice_;
  size_t next_ = 0;
  std::set<std::string> asked_;
};

}  // namespace ContentBuilder
