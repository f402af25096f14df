#pragma once

#include "engine/scene/Shared.h"
#include "game-bridge/LoadableBehaviour.h"
#include "museum/launch/MuseumSystems.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// The museum's root component, which exists as long as the program runs. It runs the launch, and its loading
// state is Completed when the launch has ended. Its node is inactive while the player is in a level.
class MetagameCore : public DataLoading::LoadableBehaviour,
                     public MuseumSystems,
                     public Engine::Single<MetagameCore> {
 public:
  static MetagameCore* Current() { return Instance(); }

  std::string PingAddress;  // the address that is contacted to check the internet connection
  FIELDS(PingAddress)

  static constexpr char EarlyHogKey[] = "EARLY_HOG";
  // Spare: not used by the game, but code outside this repository may use these flags. EarlyHogFinished is
  // true if the preference EarlyHogKey existed at the launch, and ShowEarlyHOG is the opposite. HOG means
  // hidden-object game.
  bool ShowEarlyHOG = false, EarlyHogFinished = false;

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
