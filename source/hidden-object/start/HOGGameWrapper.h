#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Runs the hidden-object levels without the museum part of the game (option --standalone). Loads what the
// levels need, stores the player's data, and opens the start screen when the player leaves a level.
class HOGGameWrapper : public Engine::Component, public Engine::Single<HOGGameWrapper> {
 public:
  // The preference that contains the player's data. The balances are in the preferences too, so both are
  // written to the disk in one step.
  static constexpr char kRecordKey[] = "userData";
  static constexpr char kStartScene[] = "start";

  // Levels can be played when the launch has finished.
  bool HasLaunchFinished() const { return ready_; }
  // Shows the loading screen and then opens the player's current level. If the launch has not ended yet,
  // waits for it.
  void LoadHOGScene();
  bool IsGoingToLevel() const { return goingToLevel_.IsRunning(); }

 private:
  void OnCreate() override;
  void OnStart() override;
  Engine::Routine Launch();
  Engine::Routine SimulateMuseumStart();
  Engine::Routine GoToLevel();

  bool ready_ = false;
  Engine::RoutineHandle goingToLevel_;
};

}  // namespace HiddenObject
