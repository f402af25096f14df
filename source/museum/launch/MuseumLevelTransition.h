#pragma once

#include "engine/motion/Motion.h"
#include "engine/scene/Component.h"
#include "museum/launch/MuseumSystems.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Hides the museum when a level begins, and shows it again afterwards. The node of this component is
// deactivated together with the museum.
class MuseumLevelTransition : public Engine::Component {
 public:
  void HideMuseumDuringLevels(const MuseumSystems& systems);

 private:
  void HideMuseumWhenLevelBegins();
  void ShowMuseumWhenLevelEnds();
  void HandleGameplayRequested(int level);
  void HideMuseumAfterConfiguredDelay();
  void HideMetagame();
  // Activates the museum again after a level.
  void HandleApiReturnToMetagame();
  // Adds 1 to the number of the player's current level.
  void HandleApiGameLevelPassed();
  Engine::Routine LoadMuseumBehindLoadingScreen();
  Engine::Routine CompleteReturnToMuseumWhenStoryIsIdle();

  MuseumSystems systems_;
  Zelbrook::Utils::CoroutinePlus finishing_;
  Engine::Motion hiding_;
  bool isReturning_ = false;
};

}  // namespace Vantorel::Museum
