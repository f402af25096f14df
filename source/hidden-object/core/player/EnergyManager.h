#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Calendar.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/PlayerRecord.h"

namespace HiddenObject {

// Refills energy as time passes, also while the game is closed, and grants unlimited energy.
// Its store is opened by StoreLaunchers.
class EnergyManager : public Engine::Object {
 public:
  static constexpr char LAST_ACTIVE_DATE[] = "lastActiveDate";

  static EnergyManager& Instance() { return Engine::Shared<EnergyManager>(); }

  // Once a run, when the configuration and the player's record are there; later calls do nothing.
  void initialiseEnergy();
  // Makes up for the time away.
  void checkSpentEnergyTime();

  void turnOnUnlimitedEnergy(float hours, bool additive);
  void turnOnUnlimitedEnergyViaEnergyStore(float hoursGain) { turnOnUnlimitedEnergy(hoursGain, true); }
  // Unlimited energy for good.
  void TurnOnZenMode();

  void ClearEnergyTutorialSeen();

  bool initialised = false;
  int maxEnergy = 0;
  bool zenMode = false;
  Engine::Event<> ZenModeStarted;

  // Spare: nothing calls these at present.
  void debug_give5MinutesOfUnlimitedEnergy();

 private:
  Engine::Routine Refill();
  void Tick();
  int TakeOffCountdown(std::chrono::seconds time);
  void NoteActivity(int energyBefore);

  PlayerRecord& player_ = PlayerRecord::Instance();
  const ConfApi& conf_ = ConfApi::Instance();
  int maxSeconds_ = 0, countdown_ = 0;
  Engine::DateTime lastActive_;
};

}  // namespace HiddenObject
