#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "engine/render/Sprite.h"
#include "engine/scene/Calendar.h"

namespace Vantorel::RenovationGame {

enum class CurrencyType { Progression, CurrentLevel, LivesOrEnergy, PrimaryCurrency, CollectableCurrency };
ENUM_NAMES(CurrencyType, Progression, CurrentLevel, LivesOrEnergy, PrimaryCurrency, CollectableCurrency)

// One of the player's balances, such as stars, energy or coins. The number of the current level is also
// stored as a balance. The code of the museum (source/museum) creates the balances and saves them. Each
// change of a balance raises the event CurrencyChanged of the MetagameApi.
class Currency {
 public:
  explicit Currency(std::string id = "", CurrencyType type = CurrencyType::Progression)
      : Type(type), id_(std::move(id)) {}

  CurrencyType Type;
  std::string NameSingular, NamePlural;
  int MaximumBalance = 0;  // 0: no limit
  int MinimumBalance = 0;
  bool RewardsGiveUnlimitedTime = false;
  // The balance is raised to this value when the player gets unlimited use of the currency for some time.
  int UnlimitSetBalance = 0;
  Engine::SpriteRef UiSpriteSmall, UiSpriteLarge, UiSpriteRewardOverride;
  bool AddGenericBalanceUi = false;
  std::string ObtainMethodDescription;
  int BalanceDisplayOffset = 0;
  bool Enabled = false;
  FIELDS(Type, NameSingular, NamePlural, MaximumBalance, MinimumBalance, RewardsGiveUnlimitedTime,
         UnlimitSetBalance, UiSpriteSmall, UiSpriteLarge, UiSpriteRewardOverride, AddGenericBalanceUi,
         ObtainMethodDescription, BalanceDisplayOffset, Enabled)

  const std::string& Id() const { return id_; }

  int CurrentBalance() const { return balance_; }
  // Sets the balance, limited to the minimum and maximum. While the currency is unlimited, a lower balance is
  // ignored.
  void SetCurrentBalance(int balance);
  // Pays the amount. Returns false if the balance is too low. While the currency is unlimited, this costs
  // nothing.
  bool TryDeduct(int amount);

  // While a currency is unlimited, for example after the purchase of "unlimited energy", paying costs
  // nothing. No event is raised when the unlimited time ends.
  bool IsUnlimited() const { return unlimitedUntil_ > Engine::UtcNow(); }
  Engine::DateTime UnlimitedUntil() const { return unlimitedUntil_; }
  void SetUnlimitedUntil(Engine::DateTime until);
  // These functions overwrite the remaining unlimited time. They don't extend it.
  void GiveUnlimitedTime(float secondsOfUnlimitedUse);
  void GiveUnlimitedTime(Engine::DateTime endOfUnlimitedUse);
  void RemoveUnlimitedTime();
  std::chrono::milliseconds TimeUntilUnlimitedEnds() const;

  std::string BalanceDisplayString() const;
  std::string BalanceDisplayStringWithName() const;
  // Returns a short text, such as "2d 5h", "3h 7m", "4m 9s" or "9s".
  static std::string TimespanToHuman(std::chrono::milliseconds span);

  // Spare: not called by the game, but code outside this repository may use this function.
  std::string TimeUntilUnlimitedEndsFormatted() const { return TimespanToHuman(TimeUntilUnlimitedEnds()); }

 private:
  void StoreBalance(int64_t balance);
  void RaiseChangeEvent();

  std::string id_;
  int balance_ = 0;
  Engine::DateTime unlimitedUntil_{};
};

using CurrencyRef = std::shared_ptr<Currency>;

}  // namespace Vantorel::RenovationGame
