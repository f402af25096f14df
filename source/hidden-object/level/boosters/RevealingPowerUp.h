#pragma once

#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

// Base class for boosters that show only the items to find. It hides all other layers of the picture, and the
// darkness of the NIGHT mode. If the player gets new items to find while the booster runs, they are shown,
// too.
class RevealingPowerUp : public IPowerUp {
 protected:
  // Sets the colour of the background and the opacity of the items to find.
  void ShowOnlyItemsToFind(const Engine::Color& backgroundColor, float itemOpacity);

 private:
  void OnLateFrame() override;
  void UpdateItemsToFind();
  void HideAllButItemsToFind();

  Engine::Color backgroundColor_;
  float itemOpacity_ = 1;
  Findables itemsToFind_;
  // All items that were in `itemsToFind_` before. If an item is no longer there, the player has found it. It
  // must then remain visible while it flies to the tray.
  Findables formerItemsToFind_;
};

}  // namespace HiddenObject
