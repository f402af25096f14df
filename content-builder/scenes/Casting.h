#pragma once

#include "scenes/Rules.h"

namespace ContentBuilder {

// Decides which things can be found in the layouts of one place, so that any two share at most half of them.
class Casting {
 public:
  // Of the findable layers, leaves a choice of fair ones; the others become scenery. Those that are near the
  // usual length and were seldom chosen come first.
  void Choose(Scene& scene, const std::vector<Sight>& sights, float usualLength);

 private:
  std::vector<std::set<std::string>> earlier_;
};

}  // namespace ContentBuilder
