#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Calendar.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/PlayerRecord.h"

namespace HiddenObject {

// Refills the player's energy over time, also for the time in which the game was closed. Can also make the
// energy unlimited for a certain time. The energy store is opened by StoreLaunchers.
class EnergyManager : public Engine::Object {
 public:
  static constexpr char LAST_ACTIVE_DATE[] = "lastActiveDate";

  static EnergyManager& Instance() { return Engine::Shared<EnergyManager>(); }

  // Call this at the start of the game, after the configuration and the player's data have been loaded.
  // Further calls do nothing.
  void initialiseEnergy();
  // Energy refills with time. This function gives the player the energy for the time in which the game was
  // closed or stood still.
  void checkSpentEnergyTime() { AddEnergyForTimeAway(); }

  void turnOnUnlimitedEnergy(float hours, bool keepsRemainingTime);
  void turnOnUnlimitedEnergyViaEnergyStore(float hoursGain) { turnOnUnlimitedEnergy(hoursGain, true); }
  // Gives the player unlimited energy for several years. If UserDataVO::UnlimitedEnergy is true, each start
  // of the game calls this function again, so the energy stays unlimited.
  void TurnOnZenMode();

  void ClearEnergyTutorialSeen();

  bool initialised = false;
  int maxEnergy = 0;
  bool zenMode = false;
  Engine::Event<> ZenModeStarted;

  // Spare: nothing calls this function at present.
  void debug_give5MinutesOfUnlimitedEnergy();

 private:
  using EnergyPoints = int;

  void AddEnergyForTimeAway();
  void LoadRefillSettingsAndCountdown();
  Engine::Routine UpdateEnergyEverySecond();
  void UpdateOncePerSecond();
  EnergyPoints AdvanceRefillCountdown(std::chrono::seconds elapsedTime);
  void SaveLastActiveTime();
  static void LogWhetherEnergyIsUnlimited();

  PlayerRecord& player_ = PlayerRecord::Instance();
  const ConfApi& conf_ = ConfApi::Instance();
  int secondsPerPoint_ = 0, secondsUntilNextPoint_ = 0;
  Engine::DateTime lastActive_;
};

}  // namespace HiddenObject
