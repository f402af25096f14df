#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/PlayModeSchedule.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

class GuessItemsPanel;
class HuntItems;
class SceneView;
class TimeDisplay;

// Prepares a level for its play mode. In some modes, it also flips the picture during the level, or changes
// how the items to find are shown.
class PlayModeDirector : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<HuntItems> hunt;
  Engine::Ref<TimeDisplay> clock;
  FIELDS(scene, tray, hunt, clock)

  // Call this when the picture is loaded, and again when another mode is selected before play begins.
  void ConfigurePlayMode();
  PlayMode origPlayMode() const { return schedule_.Mode(); }
  bool huntModeOn() const { return origPlayMode() == PlayMode::HUNT; }
  int scoreIncrement() const { return scoreIncrement_; }

  // Everything that the player can find now: the items in the tray that haven't been found yet, or the coins
  // of a coin hunt.
  Findables ItemsToFind() const;

  // Starts the timers for changes during the level. Some play modes flip the picture. Others change the list
  // of items to find, for example from pictures to names. Call this when the level's clock starts.
  void StartPlayModeTimers();
  void StopPlayModeTimers();
  void checkModesUpdates(float fractionOfItemsFound);
  void CancelSwitchingMode();

 private:
  void PrepareLevelFor(PlayMode newMode);
  void StartPictureFlipTimer();
  void StartModeSwitchTimer();
  // Flips the picture, if this hasn't happened yet.
  void applyFlip();
  // Changes how the tray shows its items, for example from pictures to names.
  void applySwitchMode();

  PlayModeSchedule schedule_;
  int scoreIncrement_ = 0;
  bool timersStarted_ = false;
  Engine::Motion flipTimer_, switchTimer_;
};

}  // namespace HiddenObject
