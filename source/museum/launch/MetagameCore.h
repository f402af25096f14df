#pragma once

#include "engine/scene/Shared.h"
#include "game-bridge/LoadableBehaviour.h"
#include "museum/launch/MuseumSystems.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// The root of the museum, which lives as long as the game does. It runs the launch, and is Completed when
// that has ended; its node is inactive while a level has the screen.
class MetagameCore : public DataLoading::LoadableBehaviour,
                     public MuseumSystems,
                     public Engine::Single<MetagameCore> {
 public:
  static MetagameCore* Current() { return Instance(); }

  std::string PingAddress;  // whose answer shows that there is a network
  FIELDS(PingAddress)

  static constexpr char EarlyHogKey[] = "EARLY_HOG";
  bool ShowEarlyHOG = false, EarlyHogFinished = false;  // as that preference says at the start

  void Load() override {}

 private:
  void OnCreate() override;
  void OnStart() override;
  Engine::Routine PerformInitialLoading();
  void HandleUnhandledBackButton();
  void HandleGameFinished();

  Zelbrook::Utils::CoroutinePlus quitPrompt_;
};

}  // namespace Vantorel::Museum
