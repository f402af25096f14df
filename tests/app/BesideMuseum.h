/*
 * Gives tests a level that runs beside a museum. OpenMuseum opens the level, fills the museum's
 * balances, adds its user interface and collects in `saves` what it is asked to save. The other
 * helpers reach the museum's currencies, and AwaitAnotherLevel follows the change to the next
 * level.
 */
#pragma once

#include "app/PanelTest.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UserDataVO.h"

// Levels that a museum asks for: it has the balances, and is given the record to save.
class BesideMuseum : public PanelTest {
 protected:
  using Currency = Vantorel::RenovationGame::Currency;
  using CurrencyType = Vantorel::RenovationGame::CurrencyType;

  void OpenMuseum(int level) {
    using namespace Engine;
    using enum CurrencyType;
    Open(level);
    const std::pair<CurrencyType, int> balances[]{
        {Progression, 1}, {CurrentLevel, level}, {LivesOrEnergy, 30}, {PrimaryCurrency, 1000}};
    for (const auto& [type, balance] : balances) {
      // Activated first, because Owned dereferences what TryGetCurrency returns.
      Museum().SetCurrencyActive(std::make_shared<Currency>(EnumText(type), type));
      Owned(type).SetCurrentBalance(balance);
    }
    Template::Load("ui/UserInterface")->Copy(World::Current().Root());
    Museum().RequestDataSave.Subscribe(*ads, [this](const auto& data) {
      JsonReader("The save").Read(Json::parse(data), saves.emplace_back());
    });
  }

  void AwaitAnotherLevel() {
    // Watches the old level itself, because a start panel alone does not show which level it
    // belongs to.
    const Engine::Ref level(HiddenObject::HOGGame::Instance());
    driver->WaitUntil("the level to end", [&] { return !level; });
    driver->AwaitStartPanel();
  }

  static Vantorel::RenovationGame::MetagameApi& Museum() {
    return Vantorel::RenovationGame::RenovationGameApi::Metagame();
  }
  static Currency& Owned(CurrencyType type) { return *Museum().TryGetCurrency(type); }
  static int Balance(CurrencyType type) { return Owned(type).CurrentBalance(); }

  std::vector<Vantorel::RenovationGame::UserDataVO> saves;
};
