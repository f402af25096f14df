/*
 * Keeps the player's currencies and name in one shared Balances object and tells scripts and the
 * rest of the museum when they change. A currency change reported by the game bridge is copied to
 * a script variable and then raised as Changed. Requests for new names arrive the same way and go
 * either to the player or to the characters in the database.
 */
#include "museum/data/balances/BalanceManager.h"

#include "engine/files/Content.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

// The variable is set before the event is raised, so listeners that read it get the new balance. A
// balance of 250 coins becomes "250" in "Player.Balance.coin".
void OnCurrencyChanged(Currency& currency) {
  GlobalVariables::SetVariable("Player.Balance." + currency.Id(), std::to_string(currency.CurrentBalance()));
  BalanceManager::InvokeChange();
}

void ApplyNameChange(const std::string& characterId, const std::string& newName) {
  // A blank name is ignored, and the old one stays.
  if (Zelbrook::Utils::Parsing::IsBlank(newName)) return;
  if (characterId == GameCharacterInfo::kPlayerId) return BalanceManager::SetPlayerName(newName);
  for (CharacterDefinition& character : RenoDatabase::AllCharacterDefinitions()) {
    // The game identifies characters by EngineId, while the event below passes on the museum's
    // CharacterId. The loop doesn't stop at the first match, so all definitions with this EngineId
    // are renamed.
    if (character.EngineId != characterId) continue;
    character.Name = newName;
    RenoDatabase::Store(character);
    BalanceManager::CharacterRenamed().Raise(character.CharacterId, newName);
  }
}

// Members are destroyed in reverse order, so the subscriptions at the end go before the events
// that their handlers raise. Keep them last.
struct Balances {
  std::vector<CurrencyRef> currencies;
  std::string playerName = "Player";
  Event<> changed;
  Event<CharacterId, const std::string&> characterRenamed;
  Subscription balanceSubscription =
      RenovationGameApi::Metagame().CurrencyChanged.Subscribe(OnCurrencyChanged);
  Subscription renameSubscription =
      RenovationGameApi::Metagame().NameChangeRequested.Subscribe(ApplyNameChange);
};

Balances& TheBalances() {
  return Shared<Balances>();
}

}  // namespace

std::vector<CurrencyRef> BalanceManager::ReadCurrencies(const std::string& file) {
  // Starts as an empty object, so the loop has nothing to read if FromJsonText leaves it
  // unchanged.
  Json definitions = Json::object();
  FromJsonText(ReadContentText(file).value_or(""), definitions, file);
  std::vector<CurrencyRef> currencies;
  for (const auto& [id, definition] : definitions.items()) {
    currencies.push_back(std::make_shared<Currency>(id));
    JsonReader(file + ": " + id).ReadAndReportUnknownMembers(definition, *currencies.back());
  }
  return currencies;
}

void BalanceManager::RegisterCurrencies(const std::vector<CurrencyRef>& currencies) {
  auto& registered = TheBalances().currencies;
  for (const CurrencyRef& currency : currencies) {
    currency->Enabled = currency->Type != CurrencyType::CollectableCurrency;
    // Compares the pointers, not the ids. The same object is added only once, but two objects with
    // one id are both kept, and TryGetCurrency finds the earlier one.
    if (std::ranges::count(registered, currency) == 0) registered.push_back(currency);
  }
}

const std::vector<CurrencyRef>& BalanceManager::Currencies() {
  return TheBalances().currencies;
}

Currency* BalanceManager::TryGetCurrency(std::string_view currencyId) {
  const auto found = std::ranges::find(Currencies(), currencyId, &Currency::Id);
  return found == Currencies().end() ? nullptr : found->get();
}

int BalanceManager::GetBalance(std::string_view currencyId) {
  const Currency* currency = TryGetCurrency(currencyId);
  return currency ? currency->CurrentBalance() : 0;
}

void BalanceManager::Claim(const RewardDefinition& reward) {
  if (Currency* currency = TryGetCurrency(reward.RewardId)) {
    // A balance of 40 and a reward of 25 give 65.
    currency->SetCurrentBalance(currency->CurrentBalance() + reward.Quantity);
  } else {
    RenovationGameApi::Gameplay().RequestAddReward(reward.RewardId, reward.Quantity);
  }
}

SpriteRef BalanceManager::GetSprite(const RewardDefinition& reward) {
  const Currency* currency = TryGetCurrency(reward.RewardId);
  if (!currency) return RenovationGameApi::Gameplay().RequestRewardIcon(reward.RewardId);
  return currency->UiSpriteRewardOverride ? currency->UiSpriteRewardOverride : currency->UiSpriteLarge;
}

const std::string& BalanceManager::PlayerName() {
  return TheBalances().playerName;
}

void BalanceManager::SetPlayerName(const std::string& playerName) {
  // The name must be stored before InvokeChange is called, which copies it from PlayerName() to
  // the variable.
  TheBalances().playerName = playerName;
  InvokeChange();
  RenovationGameApi::Metagame().ExposeCharacterInfo({GameCharacterInfo::kPlayerId, playerName, "It's you!"});
}

Event<>& BalanceManager::Changed() {
  return TheBalances().changed;
}

void BalanceManager::InvokeChange() {
  GlobalVariables::SetVariable("Player.Name", PlayerName());
  Changed().Raise();
}

Event<CharacterId, const std::string&>& BalanceManager::CharacterRenamed() {
  return TheBalances().characterRenamed;
}

}  // namespace Vantorel::Museum
