#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Stands in for the museum while the game runs without it: launches the hidden-object half, keeps the
// player's record, and is the home that levels return to.
class HOGGameWrapper : public Engine::Component, public Engine::Single<HOGGameWrapper> {
 public:
  // Among the preferences, so that the record and the balances reach the disk in one step.
  static constexpr char kRecordKey[] = "userData";
  static constexpr char kStartScene[] = "start";

  // Levels can be played.
  bool IsReady() const { return ready_; }
  // Closes the curtain over the start screen first. Asked too early, it waits for the launch.
  void LoadHOGScene();
  bool IsGoingToLevel() const { return goingToLevel_.IsRunning(); }

 private:
  void OnCreate() override;
  void OnStart() override;
  Engine::Routine Launch();
  Engine::Routine GoToLevel();

  bool ready_ = false;
  Engine::RoutineHandle goingToLevel_;
};

}  // namespace HiddenObject
