#pragma once

#include "app/PanelTest.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UserDataVO.h"
#include "museum/data/balances/BalanceManager.h"

// Tests levels that the museum has requested. The real museum isn't loaded. Only its interface exists, which
// holds the player's balances, and the test receives what the levels want to save.
class SimpleMuseumTest : public PanelTest {
 protected:
  using Currency = Vantorel::RenovationGame::Currency;
  using CurrencyType = Vantorel::RenovationGame::CurrencyType;

  // Opens the start panel of the level, and then sets what the player owns in the museum, such as coins.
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
  // When a level asks the museum to save the player's data, adds this data to `saves`.
  void RecordRequestedSaves();
};
