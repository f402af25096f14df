#pragma once

#include "app/PanelTest.h"
#include "services/local/LocalSettings.h"

// Tests the stores on the start screen with the local stand-ins for advertisements and the app store.
class StoreTest : public PanelTest {
 protected:
  using Trouble = Services::LocalSettings::BillingTrouble;

  static constexpr int kLevel = 5, kCoins = 1000;

  // Starts the game and waits for the start screen.
  void LaunchGame();
  // Launches the game as a player who has reached kLevel and has kCoins.
  void LaunchGameWithCoins();
};
