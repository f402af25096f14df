#pragma once

#include "engine/motion/Motion.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

class PlayModeDirector;
class TimeDisplay;

// Starts and stops the boosters of a level. Only one booster can run at a time. Boosters that change the
// picture wait until it is zoomed out. The flag GameSO::powerupActive is set from the request for a booster
// until the booster ends. The time booster doesn't set it, because it takes effect immediately.
class Boosters : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<PlayModeDirector> director;
  Engine::Ref<TimeDisplay> clock;
  FIELDS(scene, director, clock)

  // Raised by StopPowerUp().
  Engine::Event<> Stopped;

  // Returns whether the booster would have an effect now. A hint needs an item that hasn't been found yet,
  // and the time booster needs a time limit.
  bool CanHaveEffectNow(PowerUpType booster) const;
  // Starts a booster. Returns false if another one is running, or if this type can't be used during play.
  bool showPowerUp(PowerUpType boosterToStart);
  // Ends the booster that is running or waiting, and undoes its changes to the level's picture, such as
  // darkness. May be called when there is no booster.
  void StopPowerUp();

  // True while the booster "Keys" finds items or coins for the player. During this time, the player's taps on
  // items are ignored, but taps on coins are not.
  bool keysPowerUpActive() const { return findingItemsForPlayer_.IsRunning(); }
  bool IsWaitingForZoomOut() const { return delayedPowerUpCall_.IsActive(); }

 private:
  void ZoomOutForBooster();
  void StartBoosterWhenZoomedOut(PowerUpType booster, const std::string& effectTemplateName);
  void CreateEffect(PowerUpType booster, const std::string& effectTemplateName);
  void onPowerUpFinished();
  void StartFindingItemsForPlayer();
  // Finds items or coins for the player, one after another. If there is nothing to find at the moment, it
  // tries again later.
  Engine::Routine FindItemsForPlayer(int numberOfItems, double secondsBetweenItems);
  // Finds one item or coin for the player. Returns false if there is none at the moment.
  bool activateNextKey();

  Engine::Ref<IPowerUp> powerUp_;
  Engine::Motion delayedPowerUpCall_;
  Engine::RoutineHandle findingItemsForPlayer_;
};

}  // namespace HiddenObject
