#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"

namespace HiddenObject {

// The tray of the items to find.
class GuessItemsPanel : public Engine::Widget {
 public:
  float getPercFound(bool addOne) const;
  // "3/8"
  std::string getItemsRemainingAndTotal() const;
  void UpdateFoundCount();

  // Hint and keys hold GameSO::powerupActive by themselves while they run, and stopping is always harmless. The
  // hint also points at the coins of a hunt; it waits until the view has been zoomed back.
  void showItemHint();
  void StopHint();
  void showKeysPowerUp();
  void StopKeysPowerUp();
  // When either has ended, for whatever reason.
  Engine::Event<> onPowerUpFinished;
};

}  // namespace HiddenObject
