#pragma once

#include "scenes/Rules.h"

namespace ContentBuilder {

// Chooses the items that the player may have to find in each picture of a room. Two pictures of the same room
// share at most half of these items.
class FindableItemSelector {
 public:
  // Chooses which of the hidden items the player may have to find, and marks all others as decoration. Items
  // that can't be found with reasonable effort are never chosen. Prefers items of about the usual length, and
  // items that were not chosen for earlier pictures of the room.
  void ChooseItemsToFind(LevelPicture& level, const std::vector<LayerVisibility>& visibilityOfLayers,
                         float usualLengthPixels);

 private:
  std::vector<std::set<std::string>> chosenBefore_;  // names of the chosen items, for each earlier picture
};

}  // namespace ContentBuilder
