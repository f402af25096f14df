#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Opens the coin store for whoever is short of coins.
struct CoinStoreManager {
  // Not twice, nor for the "hud" early in the game. The trigger tells from where, such as "time_out".
  static void ShowCoinStore(const std::string& trigger);
  static bool showingStore();
};

// Makes the button beside it open the coin store.
class CoinStoreLauncher : public Engine::Widget {
 private:
  void OnStart() override;
};

}  // namespace HiddenObject
