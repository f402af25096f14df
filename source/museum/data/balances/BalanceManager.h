#pragma once

#include "engine/base/Event.h"
#include "game-bridge/Currency.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The player's currencies and name. Scripts see them as "Player.Balance.coin" and "Player.Name". It also
// renames whoever the bridge asks it to.
class BalanceManager {
 public:
  static constexpr char kStars[] = "star", kCoins[] = "coin", kEnergy[] = "energy", kLevel[] = "currentlevel";

  // Those that a file of the content defines by their ids.
  static std::vector<RenovationGame::CurrencyRef> ReadCurrencies(const std::string& file);
  // All but the collectable ones are enabled.
  static void RegisterCurrencies(const std::vector<RenovationGame::CurrencyRef>& currencies);
  static const std::vector<RenovationGame::CurrencyRef>& Currencies();

  static RenovationGame::Currency* TryGetCurrency(std::string_view currencyId);
  // 0 of a currency that there is not.
  static int GetBalance(std::string_view currencyId);

  // Gives it to the player.
  static void Claim(const RewardDefinition& reward);
  static Engine::SpriteRef GetSprite(const RewardDefinition& reward);

  static const std::string& PlayerName();
  static void SetPlayerName(const std::string& playerName);

  // A balance or the player's name.
  static Engine::Event<>& Changed();
  static void InvokeChange();
  // The player has given a character of the story a new name.
  static Engine::Event<CharacterId, const std::string&>& CharacterRenamed();
};

}  // namespace Vantorel::Museum
