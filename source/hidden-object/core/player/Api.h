#pragma once

#include <optional>
#include <source_location>

#include "engine/base/Event.h"
#include "game-bridge/Currency.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

namespace metagame {

// Functions for the player's balances, boosters and sound settings. The game has two parts, the museum and
// the hidden-object levels. The museum stores the balances and the sound settings. In standalone mode, the
// levels run without the museum, and these values are in the preferences. If a balance is missing in the
// museum, the function that reads the balance reports an error and returns -1.
class Api {
 public:
  using EnabledFlag = bool;

  static bool inMetagame();

  // Reads the player's data from the loaded save. Returns nullopt if there are none or if they can't be read.
  // For the current data, use the class PlayerRecord.
  static std::optional<UserDataVO> LoadUserData();
  static void SaveUserData(const UserDataVO& userData);
  // Writes the player's data and balances to the disk immediately and in one step. Call this whenever the
  // player has earned or paid something.
  static bool CommitSave();
  // Requests a new save that is also uploaded to the cloud.
  static void RemoteSave();

  // The numbers of boosters are part of the player's data. Changes are saved.
  static int GetBoosterCount(PowerUpType boosterType);
  static void SaveBoosterCount(PowerUpType boosterType, int amount);
  static void AddBoosterCount(PowerUpType boosterType, int amount);

  static EnabledFlag GetAudioSFX();
  static void SetAudioSFX(bool isOn);
  static EnabledFlag GetMusic();
  static void SetMusic(bool isOn);

  static int GetEnergy();
  static void SetEnergy(int newBalance);
  static void IncrementEnergy(int by);
  // Returns the object that stores how long the player has unlimited energy. The result can be null if the
  // museum defines no energy currency. For the player's energy balance, call GetEnergy.
  static Vantorel::RenovationGame::Currency* EnergyCurrency();
  static bool IsEnergyUnlimited();
  static void ResetUnlimitedEnergy();

  // The player's level on the main track, which is the series of normal levels. The first one is 0.
  static int GetLevel();
  static void SetLevel(int playersNewLevel);
  static void IncrementCurrentLevel(int by);

  static int GetCoins();
  static void SetCoins(int newBalance);
  static void IncrementCoinsBalance(int by);

  static int GetStars();
  static void SetStars(int newBalance);
  static void IncrementStarsCount(int by, std::source_location caller = std::source_location::current());

  // Raised when a balance has changed, also if the game runs without the museum.
  static Engine::Event<>& BalancesChanged();

  // Spare: nothing calls the following four functions at present.
  // AddChangeListener and RemoveChangeListener have no effect: they add and remove an empty handler for
  // changes of the balances.
  void AddChangeListener();
  void RemoveChangeListener() { listening_.End(); }
  // The player's level is stored as the balance of a currency of the museum. This function returns that
  // currency. If the game runs without the museum, it returns a substitute with the player's level, and
  // changing the substitute has no effect.
  static Vantorel::RenovationGame::Currency* GetLevelCurrency();
  static void SetUnlimitedEnergy(int hours);

 private:
  Engine::Subscription listening_;
};

}  // namespace metagame
}  // namespace HiddenObject
