/*
 * Leads the player from the museum into the next level and, if wanted, back to the task list.
 * PlayNextLevel sets a flag in the shared HubAfterLevel before it invokes the level. When the game
 * asks to return to the museum, that object starts a routine that opens the list.
 * UiStartLevelPanel has no such way back and requests its level directly from the game.
 */
#include "museum/interface/tasks/LevelOffers.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/tasks/UiTasksIpad.h"
#include "museum/launch/InvokeNextLevel.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;

namespace {

Engine::Routine OpenTasksList() {
  ScopedActivity screen;
  // The activity belongs to the coroutine, so it lasts until the list has been told to open.
  co_await screen.BeginWhenAllowed(PlayerActivity::Screen);
  if (VtUserInterface* ui = VtUserInterface::Instance()) ui->TriggerOpen(UiTasksIpad::kAddress);
}

// Opens the task list after a level. This isn't done by a screen, because the museum's screens are closed
// during a level.
class HubAfterLevel : public Engine::Object {
 public:
  HubAfterLevel() {
    RenovationGameApi::Metagame().ReturnToMetagameRequested.Subscribe(*this, &HubAfterLevel::PopupTasksList);
  }

  bool isWanted = false;

 private:
  void PopupTasksList() {
    // The flag is cleared while it is read, so one press opens the list at most once, and later
    // returns to the museum do nothing.
    if (std::exchange(isWanted, false)) Zelbrook::Utils::CoroutineDirector::StartCoroutine(OpenTasksList());
  }
};

}  // namespace

void UiNotEnoughCurrencyPanel::HandleIntent(const UiIntentRef& openingArguments) {
  const auto* id = openingArguments->As<UiStringIntent>();
  const auto* currency = BalanceManager::TryGetCurrency(id ? id->Data : BalanceManager::kStars);
  // An unknown currency closes the screen before any of its texts are changed.
  if (!currency) return Close();
  const std::string name = Localized(currency->NamePlural);
  // The sentence is translated before the name is inserted, so each language can place the name
  // where it needs it. A translation must not have more placeholders than there are arguments
  // here, or fmt throws an exception.
  TitleText->SetText(fmt::format(fmt::runtime(Localized("Not Enough {}!")), name));
  DescriptionText->SetText(fmt::format(fmt::runtime(Localized("{} to unlock {}!")),
                                       Localized(currency->ObtainMethodDescription), name));
  CurrencySprite->SetSprite(currency->UiSpriteLarge);
}

void UiNotEnoughCurrencyPanel::PlayNextLevel() {
  Engine::Shared<HubAfterLevel>().isWanted = true;
  Close();
  // Otherwise the task list would stay open behind the screen LevelStartPopup, which may open now.
  UserInterface()->Close(UiTasksIpad::kAddress);
  InvokeNextLevel::Invoke();
}

void UiStartLevelPanel::HandleIntent(const UiIntentRef&) {
  const auto* level = BalanceManager::TryGetCurrency(BalanceManager::kLevel);
  DialogTitle->SetText(Localized("Level") + " " + (level ? level->BalanceDisplayString() : "0"));
  if (!MetagameSettings::Current().EnablePreLevelUiDialog) InvokePlayLevel();
}

void UiStartLevelPanel::InvokePlayLevel() {
  Close();
  // The number of the level is stored as the balance of a currency, like the stars.
  RenovationGameApi::Gameplay().RequestGameplayLevel(BalanceManager::GetBalance(BalanceManager::kLevel));
}

}  // namespace Vantorel::Museum
