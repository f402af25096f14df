#pragma once

#include "engine/scene/Component.h"
#include "game-bridge/Currency.h"
#include "museum/world/donations/Donations.h"

namespace Vantorel::Museum {

// The donation box. Once the player has unlocked it in the levels, it collects coins from the museum's
// visitors, also during a level and while the game is closed. Don't add other components to its node, because
// this node continues to exist when the scene changes. The component also writes and restores its part of the
// save.
class DonationBox : public Engine::Component {
 public:
  // Returns the only donation box, or null. If a second one is created, it destroys itself.
  static DonationBox* Instance();

  Donations donations;
  std::string donationBoxUi;  // name of its screen
  FIELDS(donations, donationBoxUi)

  // When the number of coins changes, the first three events are raised in this order. CoinIncrement isn't
  // raised if the coins change because Claim empties the box.
  Engine::Event<int> CoinIncrement;
  Engine::Event<> OnCoinStatusUpdated;
  Engine::Event<float> ProgressUpdate;
  Engine::Event<> Activated;

  int coinsAmount() const { return coinsAmount_; }
  int GetMaxStorage() const { return donations.GetMaxStorage(); }
  float FillRatio() const;
  // Adds the coins to the player's balance and empties the box.
  void Claim();

  // Returns whether the box is unlocked in the player's data.
  bool IsUnlocked();
  bool UnlockedAndActive() const { return active_; }
  void Unlock();
  // Activates the box if it is unlocked in the player's data.
  void Init();
  // Opens the box's screen, or a message that tells the player how to unlock it.
  void OpenUI() const;

  void Load(const DonationPersistence& persistence);
  DonationPersistence GetPersistence() const;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void SubscribeToPlayerData();
  void SubscribeToSaveEvents();
  void OnCurrencyChanged(const RenovationGame::Currency& currency);
  bool IsReceivingDonations();
  void AddCoinsCollectedDuringAbsence(std::chrono::milliseconds absence);
  void UpdateCoinAmount();
  void NotifyListenersOfCoinAmount() const;

  int coinsAmount_ = 0;
  bool active_ = false, isUnlocked_ = false;
  double lastExecutionTime_ = 0, lastCheckTime_ = 0, lastRealTime_ = 0;
};

}  // namespace Vantorel::Museum
