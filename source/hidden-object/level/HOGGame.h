#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

class GuessItemsPanel;
class SceneView;
class SceneZoomView;

// One try at one level, from the curtain to the way out. Its scene is loaded afresh for every try.
class HOGGame : public Engine::Widget, public Engine::Single<HOGGame> {
 public:
  enum class Phase { Curtain, Loading, StartPanel, TrayIntro, Lesson, Playing, TimedOut, Ended, Leaving };

  Engine::Ref<SceneView> scene;
  Engine::Ref<SceneZoomView> zoom;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<Engine::RectNode> topLevel;  // over the scene, the header and the tray; under the panels
  FIELDS(scene, zoom, tray, topLevel)

  static HOGGame* HOGGAME() { return Instance(); }
  // When play begins, and when the player leaves for home. They outlive the level.
  static Engine::Event<>& OnStarted();
  static Engine::Event<>& OnQuit();

  Phase CurrentPhase() const;
  int currentLevel() const;
  bool IsHardLevel() const;
  // The mode that the level began in; known from the start panel on.
  PlayMode origPlayMode() const;
  // The points of one find before multipliers.
  int scoreIncrement() const;
  int wrongClicksCount() const;
  bool isTimeOut() const;
  // What a tap can find at present: the tray's items that are not yet on their way, or the coins of a hunt.
  Findables ItemsToFind() const;

  // The choice on a hard level's reel, before play begins.
  void SetPlayMode(int selectedMode);
  void StartTimer();
  void resetWrongClicks();

  void onTimeOut();
  // "resume" or "leave"
  void onTimeOutPopUpClosed(const std::string& action);
  // Does nothing before everything is found.
  void showLevelComplete();
  // "play_complete", "play_in_progress", "home_complete" or "home_in_progress"
  void afterLevelIsComplete(const std::string& action);

  void GO_HOME();
  void loadNextLevel();
  void reloadGameScene();

  // For developers: solves one item, or the whole level.
  void guessSceneItem();
  void showLevelCompletePanel();

  // Of a completed level.
  int completedInSeconds = 0;
  float timeCompletionRatio = 0;
};

}  // namespace HiddenObject
