#include "app/SimpleMuseumTest.h"

#include "engine/scene/Template.h"
#include "hidden-object/level/HOGGame.h"

using namespace Engine;

void SimpleMuseumTest::OpenMuseum(int levelNumber) {
  using enum CurrencyType;
  using Balances = Vantorel::Museum::BalanceManager;
  OpenStartPanel(levelNumber);
  constexpr CurrencyType Stars = Progression;
  const std::tuple<const char*, CurrencyType, int> balances[]{{Balances::kStars, Stars, 1},
                                                              {Balances::kLevel, CurrentLevel, levelNumber},
                                                              {Balances::kEnergy, LivesOrEnergy, 30},
                                                              {Balances::kCoins, PrimaryCurrency, 1000}};
  for (const auto& [id, type, balance] : balances) {
    MuseumApi().SetCurrencyActive(std::make_shared<Currency>(id, type));
    CurrencyOf(type).SetCurrentBalance(balance);
  }
  Template::Load("ui/UserInterface")->Copy(World::Current().Root());
  RecordRequestedSaves();
}

void SimpleMuseumTest::RecordRequestedSaves() {
  Object& ownerOfSubscription = *ads;  // any object that is destroyed with the game
  MuseumApi().RequestDataSave.Subscribe(ownerOfSubscription, [this](const auto& savedJson) {
    JsonReader("The save").Read(Json::parse(savedJson), saves.emplace_back());
  });
}

void SimpleMuseumTest::WaitForNextLevel() {
  const Ref level(HiddenObject::HOGGame::Instance());
  driver->WaitUntil("the level to end", [&] { return !level; });
  driver->WaitForStartPanel();
}
