#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "engine/render/Sprite.h"
#include "engine/scene/Calendar.h"

namespace Vantorel::RenovationGame {

enum class CurrencyType { Progression, CurrentLevel, LivesOrEnergy, PrimaryCurrency, CollectableCurrency };
ENUM_NAMES(CurrencyType, Progression, CurrentLevel, LivesOrEnergy, PrimaryCurrency, CollectableCurrency)

// A balance of the player's: stars, the level number, energy or coins. The museum owns and saves them; every
// change is announced with the bridge's CurrencyChanged.
class Currency {
 public:
  explicit Currency(std::string id = "", CurrencyType type = CurrencyType::Progression)
      : Type(type), id_(std::move(id)) {}

  CurrencyType Type;
  std::string NameSingular, NamePlural;
  int MaximumBalance = 0;  // 0 for no limit
  int MinimumBalance = 0;
  bool RewardsGiveUnlimitedTime = false;
  int UnlimitSetBalance = 0;  // what an unlimited period fills the balance up to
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
  // Kept within the limits, and never lowered while unlimited.
  void SetCurrentBalance(int balance);
  // False when there is not enough; free while unlimited.
  bool TryDeduct(int amount);

  // The end of a period is not announced.
  bool IsUnlimited() const { return unlimitedUntil_ > Engine::UtcNow(); }
  Engine::DateTime UnlimitedUntil() const { return unlimitedUntil_; }
  void SetUnlimitedUntil(Engine::DateTime until);
  // These replace what time is left; to extend it, add TimeUntilUnlimitedEnds.
  void GiveUnlimitedTime(float secondsFromNow);
  void GiveUnlimitedTime(Engine::DateTime until);
  void RemoveUnlimitedTime();
  std::chrono::milliseconds TimeUntilUnlimitedEnds() const;

  std::string BalanceDisplayString() const;
  std::string BalanceDisplayStringWithName() const;
  // "2d 5h", "3h 7m", "4m 9s" or "9s".
  static std::string TimespanToHuman(std::chrono::milliseconds span);

  // Spare: nothing calls these at present.
  std::string TimeUntilUnlimitedEndsFormatted() const { return TimespanToHuman(TimeUntilUnlimitedEnds()); }

 private:
  void Store(int64_t balance);
  void PrepareForPlay();

  std::string id_;
  int balance_ = 0;
  Engine::DateTime unlimitedUntil_{};
};

using CurrencyRef = std::shared_ptr<Currency>;

}  // namespace Vantorel::RenovationGame
