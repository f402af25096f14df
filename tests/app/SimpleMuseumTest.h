#pragma once

#include "app/PanelTest.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UserDataVO.h"
#include "museum/data/balances/BalanceManager.h"

// Fixture for tests of levels that a museum has requested. This simple museum holds the balances and receives
// the player's record to save it.
class SimpleMuseumTest : public PanelTest {
 protected:
  using Currency = Vantorel::RenovationGame::Currency;
  using CurrencyType = Vantorel::RenovationGame::CurrencyType;

  void OpenMuseum(int level) {
    using namespace Engine;
    using enum CurrencyType;
    Open(level);
    using Balances = Vantorel::Museum::BalanceManager;
    const std::tuple<const char*, CurrencyType, int> balances[]{{Balances::kStars, Progression, 1},
                                                                {Balances::kLevel, CurrentLevel, level},
                                                                {Balances::kEnergy, LivesOrEnergy, 30},
                                                                {Balances::kCoins, PrimaryCurrency, 1000}};
    for (const auto& [id, type, balance] : balances) {
      Museum().SetCurrencyActive(std::make_shared<Currency>(id, type));
      Owned(type).SetCurrentBalance(balance);
    }
    Template::Load("ui/UserInterface")->Copy(World::Current().Root());
    Museum().RequestDataSave.Subscribe(*ads, [this](const auto& data) {
      JsonReader("The save").Read(Json::parse(data), saves.emplace_back());
    });
  }

  void AwaitAnotherLevel() {
    const Engine::Ref level(HiddenObject::HOGGame::Instance());
    driver->WaitUntil("the level to end", [&] { return !level; });
    driver->WaitForStartPanel();
  }

  static Vantorel::RenovationGame::MetagameApi& Museum() {
    return Vantorel::RenovationGame::RenovationGameApi::Metagame();
  }
  static Currency& Owned(CurrencyType type) { return *Museum().TryGetCurrency(type); }
  static int Balance(CurrencyType type) { return Owned(type).CurrentBalance(); }

  std::vector<Vantorel::RenovationGame::UserDataVO> saves;
};
