#pragma once

#include "scenes/Rules.h"

namespace ContentBuilder {

// Chooses the things that the player has to find in each picture of a room. Two pictures of the same room
// share at most half of these things.
class ThingSelection {
 public:
  // Chooses which of the hidden things the player has to find, and marks all others as decoration. Things
  // that can't be found with reasonable effort are never chosen. Those of about the usual length that other
  // pictures rarely use are preferred.
  void ChooseThingsToFind(LevelPicture& level, const std::vector<Visibility>& visibilities,
                          float usualLength);

 private:
  std::vector<std::set<std::string>> chosenBefore_;
};

}  // namespace ContentBuilder
