#pragma once

#include "app/PanelTest.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UserDataVO.h"
#include "museum/data/balances/BalanceManager.h"

// Tests hidden-object levels as if they had been started from the museum, the 3D part of the game. The museum
// itself isn't loaded. The test sets the player's balances in MetagameApi, through which the levels access
// the museum, and receives the data that the levels want to save.
class SimpleMuseumTest : public PanelTest {
 protected:
  using Currency = Vantorel::RenovationGame::Currency;
  using CurrencyType = Vantorel::RenovationGame::CurrencyType;

  // Opens the start panel of the level, and then gives the player fixed amounts of stars, energy and coins.
  void OpenStartPanelOfMuseumLevel(int levelNumber);
  // Waits until the current level has been left and the start panel of the next one is open.
  void WaitForNextLevel();

  static Vantorel::RenovationGame::MetagameApi& Metagame() {
    return Vantorel::RenovationGame::RenovationGameApi::Metagame();
  }
  static Currency& CurrencyOf(CurrencyType type) { return *Metagame().TryGetCurrency(type); }
  static int Balance(CurrencyType type) { return CurrencyOf(type).CurrentBalance(); }

  std::vector<Vantorel::RenovationGame::UserDataVO> saves;

 private:
  static void AddBalance(const char* currencyId, CurrencyType type, int balance);
  // From now on, adds the player's data to `saves` each time a level asks for a save. In the complete game,
  // the code of the museum writes the save.
  void RecordRequestedSaves();
};
