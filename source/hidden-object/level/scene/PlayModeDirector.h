#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/rules/ModeSchedule.h"

namespace HiddenObject {

class GuessItemsPanel;
class SceneView;

// Sets a level up for its play mode, and flips the scene or switches the tray when their time has come.
class PlayModeDirector : public Engine::Widget {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<GuessItemsPanel> tray;
  FIELDS(scene, tray)

  // Once the scene is there, and again for another choice: nothing stays of the mode before.
  void ConfigurePlayMode();
  PlayMode origPlayMode() const { return schedule_.Mode(); }
  bool huntModeOn() const { return origPlayMode() == PlayMode::HUNT; }
  int scoreIncrement() const { return scoreIncrement_; }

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
