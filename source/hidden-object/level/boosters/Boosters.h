#pragma once

#include "engine/motion/Motion.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

class PlayModeDirector;
class TimeDisplay;

// Starts and stops the boosters of a level, one at a time. Those that change the scene wait until it is
// zoomed out, and hold GameSO::powerupActive through this from the request to their end.
class Boosters : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<PlayModeDirector> director;
  Engine::Ref<TimeDisplay> clock;
  FIELDS(scene, director, clock)

  // Raised when whatever ran has been cut short.
  Engine::Event<> Stopped;

  // A hint has none while every slot is between a find and its refill, and more time none without a limit.
  bool HasUseFor(PowerUpType type) const;
  // False when another one runs, and for a type that does nothing during play.
  bool showPowerUp(PowerUpType type);
  // Ends the one that runs or waits, and restores the scene; harmless when there is none.
  void StopPowerUp();

  // While the keys find things, the player can't.
  bool keysPowerUpActive() const { return keys_.IsRunning(); }
  bool IsWaiting() const { return delayedPowerUpCall_.IsActive(); }

 private:
  void StartOnScene(PowerUpType type, const std::string& effect);
  void CreateEffect(PowerUpType type, const std::string& effect);
  void onPowerUpFinished();
  Engine::Routine FindWithKeys();
  bool FindOne();

  Engine::Ref<IPowerUp> powerUp_;
  Engine::Motion delayedPowerUpCall_;
  Engine::RoutineHandle keys_;
};

}  // namespace HiddenObject
