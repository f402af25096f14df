#pragma once

#include "scenes/Rules.h"

namespace ContentBuilder {

// Chooses the things that the player has to find in each picture of a room. Two pictures of the same room
// share at most half of these things.
class ThingSelection {
 public:
  // Chooses which of the hidden things the player has to find, and marks all others as decoration. Things
  // that can't be found with reasonable effort are never chosen. Prefers things of about the usual length,
  // and things that the player doesn't have to find in earlier pictures of the room.
  void ChooseThingsToFind(LevelPicture& level, const std::vector<Visibility>& visibilities,
                          float usualLength);

 private:
  std::vector<std::set<std::string>> chosenBefore_;
};

}  // namespace ContentBuilder
