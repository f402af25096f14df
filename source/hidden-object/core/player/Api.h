#pragma once

#include <optional>
#include <source_location>

#include "engine/base/Event.h"
#include "game-bridge/Currency.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

namespace metagame {

// What the player owns. The museum keeps the balances and the audio switches; without it the preferences do.
// A balance that the museum lacks is reported and reads as -1.
class Api {
 public:
  static bool inMetagame();

  // The record in use is PlayerRecord's. Loading gives none unless a readable one is stored.
  static std::optional<UserDataVO> LoadUserData();
  static void SaveUserData(const UserDataVO& userData);
  // Saves the record in use and puts it on the disk with the balances, at once and as one step: for whatever
  // was earned or paid.
  static bool Commit();
  // Asks for the copy in the cloud as well.
  static void RemoteSave();

  // The changes are made in the record in use, which is then saved.
  static int GetBoosterCount(PowerUpType type);
  static void SaveBoosterCount(PowerUpType type, int amount);
  static void AddBoosterCount(PowerUpType type, int amount);

  static bool GetAudioSFX();
  static void SetAudioSFX(bool isOn);
  static bool GetMusic();
  static void SetMusic(bool isOn);

  static int GetEnergy();
  static void SetEnergy(int val);
  static void IncrementEnergy(int by);
  // For its unlimited time; without the museum its balance means nothing. None when the museum lacks it.
  static Vantorel::RenovationGame::Currency* EnergyCurrency();
  static bool IsEnergyUnlimited();
  static void ResetUnlimitedEnergy();

  // Of the main track, from 0.
  static int GetLevel();
  static void SetLevel(int val);
  static void IncrementCurrentLevel(int by);

  static int GetCoins();
  static void SetCoins(int val);
  static void IncrementCoinsBalance(int by);

  static int GetStars();
  static void SetStars(int val);
  static void IncrementStarsCount(int by, std::source_location caller = std::source_location::current());

  // For displays, which then need not ask each frame; it works with and without the museum.
  static Engine::Event<>& BalancesChanged();

  // Spare: nothing calls these at present.
  // An instance may listen to the museum's currencies, though it does nothing about them.
  void AddChangeListener();
  void RemoveChangeListener() { listening_.End(); }
  // Without the museum, a copy whose changes go nowhere.
  static Vantorel::RenovationGame::Currency* GetLevelCurrency();
  static void SetUnlimitedEnergy(int hours);

 private:
  Engine::Subscription listening_;
};

}  // namespace metagame
}  // namespace HiddenObject
