#include "museum/world/donations/DonationBox.h"

#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UserDataVO.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/save/Ticks.h"
#include "museum/data/text/Localization.h"
#include "ui/UiIntentFactory.h"
#include "ui/VtUserInterface.h"
#include "utils/GameFreezeDetector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

constexpr double kSecondsBetweenSteps = 1, kSecondsBetweenChecks = 4;
constexpr float kInitialFraction = 0.5f;

}  // namespace

DonationBox* DonationBox::Instance() {
  return Shared<Ref<DonationBox>>().Get();
}

void DonationBox::OnCreate() {
  if (Instance()) return Self().Destroy();
  Shared<Ref<DonationBox>>() = this;
  Self().SurviveSceneLoads();
  lastRealTime_ = GameClock().realNow;

  SubscribeToPlayerData();
  Shared<Zelbrook::Utils::GameFreezeDetector>().FreezeEnded.Subscribe(
      *this, &DonationBox::AddCoinsCollectedDuringAbsence);
  SubscribeToSaveEvents();
}

void DonationBox::SubscribeToSaveEvents() {
  auto& sections = SaveSections::Current();
  sections.Writing.Subscribe(*this, [this](SaveFile& save) { save.DonationBoxData = GetPersistence(); });
  sections.DonationBox.Subscribe(*this, &DonationBox::Load);
}

void DonationBox::SubscribeToPlayerData() {
  auto& metagame = RenovationGameApi::Metagame();
  metagame.CurrencyChanged.Subscribe(*this,
                                     [this](const Currency& currency) { OnCurrencyChanged(currency); });
  // If the player has already unlocked the donation box, activate it as soon as the player's data are loaded.
  // Without this, the box would be activated after the next level as if it were new, and would get the coins
  // that a new box contains.
  metagame.GameDataLoaded.Subscribe(*this, [this](const auto&) { Init(); });
  const auto setCoinsForDeveloper = [this](int coins) {
    donations.coins = static_cast<float>(coins);
    UpdateCoinAmount();
  };
  metagame.SetDonationCoinsRequested.Subscribe(*this, setCoinsForDeveloper);
}

// Adds the coins that the box has collected during an absence, for example while the computer was in sleep
// mode. `Load` adds the coins for the time since the state was saved. So this function loads the current
// state as if it had been saved at the start of the absence.
void DonationBox::AddCoinsCollectedDuringAbsence(std::chrono::milliseconds absence) {
  const int64_t startOfAbsence = LocalNowInTicks() - absence.count() * Ticks::kPerMillisecond;
  Load(donations.GetPersistence(startOfAbsence));
}

void DonationBox::OnFrame() {
  const Clock& clock = GameClock();
  if (clock.IsInFuture(lastExecutionTime_ + kSecondsBetweenSteps)) return;
  lastExecutionTime_ = clock.now;
  const double passedSeconds = clock.realNow - std::exchange(lastRealTime_, clock.realNow);
  if (!IsReceivingDonations()) return;
  donations.Step(static_cast<float>(passedSeconds));
  UpdateCoinAmount();
}

// Returns whether the box collects coins. Reading the player's data is slow, so this is only checked every
// few seconds until the box is unlocked.
bool DonationBox::IsReceivingDonations() {
  if (isUnlocked_) return true;
  if (GameClock().IsInFuture(lastCheckTime_ + kSecondsBetweenChecks)) return false;
  lastCheckTime_ = GameClock().now;
  return IsUnlocked();
}

void DonationBox::OnCurrencyChanged(const Currency& currency) {
  if (active_ || currency.Id() != BalanceManager::kLevel || !IsUnlocked()) return;
  Unlock();
  donations.coins = std::max(donations.coins, static_cast<float>(donations.maxStorage) * kInitialFraction);
  UpdateCoinAmount();
}

float DonationBox::FillRatio() const {
  return static_cast<float>(coinsAmount_) / static_cast<float>(std::max(GetMaxStorage(), 1));
}

void DonationBox::Claim() {
  Currency* coins = BalanceManager::TryGetCurrency(BalanceManager::kCoins);
  if (!coins) return;
  donations.coins = 0;
  coins->SetCurrentBalance(coins->CurrentBalance() + std::exchange(coinsAmount_, 0));
  Progression::CommitSave();
  NotifyListenersOfCoinAmount();
}

bool DonationBox::IsUnlocked() {
  if (isUnlocked_) return true;
  const auto record = RenovationGameApi::Metagame().TryLoadGameData<UI_UserData>();
  return isUnlocked_ = record && record->DonationBoxUnlocked;
}

void DonationBox::Unlock() {
  if (!std::exchange(active_, true)) Activated.Raise();
}

void DonationBox::Init() {
  if (IsUnlocked()) Unlock();
}

void DonationBox::OpenUI() const {
  auto* ui = Zelbrook::Vtui::VtUserInterface::Instance();
  if (!ui) return;
  if (active_) return ui->TriggerOpen(donationBoxUi);
  ui->TriggerOpen("MessageBox",
                  Zelbrook::Vtui::UiIntentFactory::CreateString(Localized(
                      "Complete the first level quest, and visitors will start to fill the donation box!")));
}

void DonationBox::Load(const DonationPersistence& persistence) {
  donations.Load(persistence, LocalNowInTicks());
  Init();
  UpdateCoinAmount();
}

DonationPersistence DonationBox::GetPersistence() const {
  return donations.GetPersistence(LocalNowInTicks());
}

void DonationBox::UpdateCoinAmount() {
  const int coins = static_cast<int>(std::max(donations.coins, 0.f));
  if (std::exchange(coinsAmount_, coins) == coins) return;
  CoinIncrement.Raise(coins);
  NotifyListenersOfCoinAmount();
}

void DonationBox::NotifyListenersOfCoinAmount() const {
  OnCoinStatusUpdated.Raise();
  ProgressUpdate.Raise(FillRatio());
  RenovationGameApi::Metagame().DonationBoxFill = FillRatio();
  RenovationGameApi::Metagame().DonationBoxChanged.Raise();
}

}  // namespace Vantorel::Museum
