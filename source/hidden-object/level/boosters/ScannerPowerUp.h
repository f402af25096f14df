#pragma once

#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

// The scanner booster. A line moves down over the picture. When it reaches an item that the player has to
// find, the item shines and sparkles.
class ScannerPowerUp : public IPowerUp {
 public:
  Engine::Ref<Engine::RectNode> scanLine;
  FIELDS(scanLine)

 private:
  Engine::Motion Begin(double durationSeconds) override;

  // Highlights the items that the scan line has just reached.
  void checkIntersectingGameItems();
  void ShowDetectedItem(Findable& item);

  Findables itemsAhead_;  // items that the moving scan line hasn't reached yet
  float lineSpeed_ = 1;
};

}  // namespace HiddenObject
