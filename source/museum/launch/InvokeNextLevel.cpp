/*
 * Takes the level number from BalanceManager whenever it is needed: on a press without the dialog,
 * to request that level, and at the start, to decide about the icon. Later changes arrive through
 * CurrencyChanged.
 */
#include "museum/launch/InvokeNextLevel.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace RenovationGame;

namespace {

// The icon shows at levels 10, 15, 20 and so on; 5 is a multiple of kHardEvery but lies below
// kFirstHardLevel.
constexpr int kFirstHardLevel = 10, kHardEvery = 5;

}  // namespace

void InvokeNextLevel::Invoke() {
  if (MetagameSettings::Current().EnablePreLevelUiDialog) {
    Zelbrook::Vtui::VtUserInterface::Instance()->TriggerOpen("LevelStartPopup");
  } else {
    RenovationGameApi::Gameplay().RequestGameplayLevel(BalanceManager::GetBalance(BalanceManager::kLevel));
  }
}

// The button is shown after the save has been loaded, so the number of the next level is known here.
void InvokeNextLevel::OnStart() {
  RenovationGameApi::Metagame().CurrencyChanged.Subscribe(*this, &InvokeNextLevel::OnCurrencyChanged);
  ShowSignIfLevelIsHard(BalanceManager::GetBalance(BalanceManager::kLevel));
}

void InvokeNextLevel::OnCurrencyChanged(Currency& currency) {
  // Without this check, the balance of another currency would be taken for a level number.
  if (currency.Type != CurrencyType::CurrentLevel) return;
  Engine::ReportInformation("Current level changed to {}", currency.CurrentBalance());
  ShowSignIfLevelIsHard(currency.CurrentBalance());
}

void InvokeNextLevel::ShowSignIfLevelIsHard(int level) {
  hardLevelIcon->SetActive(level >= kFirstHardLevel && level % kHardEvery == 0);
}

}  // namespace Vantorel::Museum
