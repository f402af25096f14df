#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/ModeSchedule.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

class GuessItemsPanel;
class HuntItems;
class SceneView;
class TimeDisplay;

// Sets a level up for its play mode, and flips the scene or switches the tray when their time has come.
class PlayModeDirector : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<HuntItems> hunt;
  Engine::Ref<TimeDisplay> clock;
  FIELDS(scene, tray, hunt, clock)

  // Once the scene is there, and again for another choice: nothing stays of the mode before.
  void ConfigurePlayMode();
  PlayMode origPlayMode() const { return schedule_.Mode(); }
  bool huntModeOn() const { return origPlayMode() == PlayMode::HUNT; }
  int scoreIncrement() const { return scoreIncrement_; }

  // What a tap can find at present: the tray's items that are not yet on their way, or the coins of a hunt.
  Findables ItemsToFind() const;

  // With the level's clock.
  void StartTimers();
  void StopTimers();
  void checkModesUpdates(float foundShare);
  void CancelSwitchingMode();

 private:
  void applyFlip();
  void applySwitchMode();

  ModeSchedule schedule_;
  int scoreIncrement_ = 0;
  bool timersStarted_ = false;
  Engine::Motion flipWatch_, switchTimer_;
};

}  // namespace HiddenObject
