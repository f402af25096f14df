#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Opens the coin store, for example when the player has too few coins for a purchase.
struct CoinStoreManager {
  // Opens the store, unless it is already open or something must not be interrupted, such as the start of a
  // level. `trigger` tells analytics what has opened the store, such as "time_out". With the trigger "hud",
  // the store stays closed in the first levels.
  static void ShowCoinStore(const std::string& trigger);
  static bool showingStore();
};

// Opens the coin store when the button on the same node is tapped.
class CoinStoreLauncher : public Engine::Widget {
 private:
  void OnStart() override;
};

}  // namespace HiddenObject
