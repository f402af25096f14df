#pragma once

#include "engine/scene/Component.h"
#include "game-bridge/Currency.h"
#include "museum/world/donations/Donations.h"

namespace Vantorel::Museum {

// Collects coins from the visitors once the levels have unlocked it, also during a level and while the game
// is closed. It needs a node of its own, which outlives scenes, and keeps its section of the save.
class DonationBox : public Engine::Component {
 public:
  // The first that was made; a later one destroys itself.
  static DonationBox* Instance();

  Donations donations;
  std::string donationBoxUi;  // the address of its screen
  FIELDS(donations, donationBoxUi)

  // The first three are raised in this order when the whole coins change, the last two of them after a claim.
  Engine::Event<int> CoinIncrement;
  Engine::Event<> OnCoinStatusUpdated;
  Engine::Event<float> ProgressUpdate;
  Engine::Event<> Activated;

  int coinsAmount() const { return coinsAmount_; }
  int GetMaxStorage() const { return donations.GetMaxStorage(); }
  float FillRatio() const;
  // Pays out the whole coins and empties it.
  void Claim();

  // What the player's record says.
  bool IsUnlocked();
  bool UnlockedAndActive() const { return active_; }
  void Unlock();
  // Unlocks it if the player's record says so.
  void Init();
  // Its screen, or what is still missing for it to fill.
  void OpenUI() const;

  void Load(const DonationPersistence& persistence);
  DonationPersistence GetPersistence() const;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnCurrencyChanged(const RenovationGame::Currency& currency);
  bool IsCollecting();
  void UpdateCoinAmount();
  void TellOfCoins() const;

  int coinsAmount_ = 0;
  bool active_ = false, isUnlocked_ = false;
  double lastExecutionTime_ = 0, lastCheckTime_ = 0, lastStepInRealTime_ = 0;
};

}  // namespace Vantorel::Museum
