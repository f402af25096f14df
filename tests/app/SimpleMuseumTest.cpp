/*
 * Puts the start panel of a level on top of a museum reduced to four currencies and a copy of its
 * user interface, and records the saves that are requested.
 */
#include "app/SimpleMuseumTest.h"

#include "engine/scene/Template.h"
#include "hidden-object/level/HOGGame.h"

using namespace Engine;

void SimpleMuseumTest::OpenStartPanelOfMuseumLevel(int levelNumber) {
  using Balances = Vantorel::Museum::BalanceManager;
  OpenStartPanel(levelNumber);
  AddBalance(Balances::kStars, CurrencyType::Progression, 1);
  AddBalance(Balances::kLevel, CurrencyType::CurrentLevel, levelNumber);
  AddBalance(Balances::kEnergy, CurrencyType::LivesOrEnergy, 30);
  AddBalance(Balances::kCoins, CurrencyType::PrimaryCurrency, 1000);
  Template::Load("ui/UserInterface")->Copy(World::Current().Root());
  RecordRequestedSaves();
}

void SimpleMuseumTest::AddBalance(const char* currencyId, CurrencyType type, int balance) {
  // The currency has to be active first, because CurrencyOf dereferences what TryGetCurrency
  // returns for the type.
  Metagame().SetCurrencyActive(std::make_shared<Currency>(currencyId, type));
  CurrencyOf(type).SetCurrentBalance(balance);
}

void SimpleMuseumTest::RecordRequestedSaves() {
  Object& ownerOfSubscription = *ads;  // any object that is destroyed with the game
  Metagame().RequestDataSave.Subscribe(ownerOfSubscription, [this](const auto& savedJson) {
    // emplace_back adds an empty record that the reader then fills, so saves.back() is the latest
    // request.
    JsonReader("The save").Read(Json::parse(savedJson), saves.emplace_back());
  });
}

void SimpleMuseumTest::WaitForNextLevel() {
  // Taken before the wait, so that the wait is for the end of this level and not of the one that
  // replaces it.
  const Ref level(HiddenObject::HOGGame::Instance());
  player->WaitUntil("the level to end", [&] { return !level; });
  player->WaitForStartPanel();
}
