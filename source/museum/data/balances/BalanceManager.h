#pragma once

#include "engine/base/Event.h"
#include "game-bridge/Currency.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The player's currencies and name. Scripts can read them as the variables "Player.Balance.coin" and
// "Player.Name". Also renames the story's characters when the hidden-object game requests it.
class BalanceManager {
 public:
  static constexpr char kStars[] = "star", kCoins[] = "coin", kEnergy[] = "energy", kLevel[] = "currentlevel";

  // Reads currencies from a JSON file in the content, which contains their definitions by id.
  static std::vector<RenovationGame::CurrencyRef> ReadCurrencies(const std::string& file);
  // Adds the currencies to Currencies(). Enables them, except those of the type CollectableCurrency. The
  // hidden-object game gets only the enabled currencies.
  static void RegisterCurrencies(const std::vector<RenovationGame::CurrencyRef>& currencies);
  static const std::vector<RenovationGame::CurrencyRef>& Currencies();

  static RenovationGame::Currency* TryGetCurrency(std::string_view currencyId);
  // Returns 0 if the currency doesn't exist.
  static int GetBalance(std::string_view currencyId);

  // Gives the reward to the player. If it is not one of the museum's currencies, the hidden-object game adds
  // it.
  static void Claim(const RewardDefinition& reward);
  static Engine::SpriteRef GetSprite(const RewardDefinition& reward);

  static const std::string& PlayerName();
  static void SetPlayerName(const std::string& playerName);

  // Raised when the balance of a currency or the player's name has changed.
  static Engine::Event<>& Changed();
  static void InvokeChange();
  // Raised when the player has given a character of the story a new name.
  static Engine::Event<CharacterId, const std::string&>& CharacterRenamed();
};

}  // namespace Vantorel::Museum
