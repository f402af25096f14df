#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/Answers.h"
#include "hidden-object/level/rules/PlayContext.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/presentation/transition/Loader.h"

namespace HiddenObject {

namespace sfx {
class SFXRenderer;
}
class BonusBar;
class Boosters;
class GuessItemsPanel;
class LevelLesson;
class PlayModeDirector;
class PowerupPanel;
class SceneImgItem;
class SceneTaps;
class SceneView;
class SceneZoomView;
class TimeDisplay;
class UIManager;
struct HogSceneItemVO;

// One try at one level, from the curtain to the way out. Its scene is loaded afresh for every try. Its parts
// do not know it: they have their references from the template, and answer by events.
class HOGGame : public Engine::Widget, public Engine::Single<HOGGame>, protected LevelPart {
 public:
  // In their order; only an extension leads back, from TimedOut to Playing. The lesson is the introduction of
  // a new mode; those of the host are part of playing.
  enum class Phase { Curtain, Loading, StartPanel, TrayIntro, Lesson, Playing, TimedOut, Ended, Leaving };

  Engine::Ref<SceneView> scene;
  Engine::Ref<SceneZoomView> zoom;
  Engine::Ref<SceneTaps> taps;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<PlayModeDirector> director;
  Engine::Ref<LevelLesson> lesson;
  Engine::Ref<TimeDisplay> clock;
  Engine::Ref<BonusBar> bonusBar;
  Engine::Ref<Boosters> boosters;
  Engine::Ref<PowerupPanel> boosterPanel;
  Engine::Ref<UIManager> panels;
  Engine::Ref<Engine::RectNode> topLevel;  // over the scene, the header and the tray; under the panels
  Engine::Ref<Engine::RectNode> blackFade;
  FIELDS(scene, zoom, taps, tray, director, lesson, clock, bonusBar, boosters, boosterPanel, panels, topLevel,
         blackFade)

  // When play begins, and when the player leaves for home. They outlive the level.
  static Engine::Event<>& OnStarted();
  static Engine::Event<>& OnQuit();

  Phase CurrentPhase() const { return phase_; }
  int currentLevel() const { return currentLevel_; }
  bool IsHardLevel() const { return currentLevel_ >= 10 && currentLevel_ % 5 == 0; }
  // The mode that the level began in; known from the start panel on.
  PlayMode origPlayMode() const;
  // The points of one find before multipliers.
  int scoreIncrement() const;
  int wrongClicksCount() const;
  bool isTimeOut() const { return phase_ == Phase::TimedOut; }
  Findables ItemsToFind() const;
  // Made when first asked for, if the level has none.
  sfx::SFXRenderer& getSFXRenderer();

  // The choice on a hard level's reel, before play begins.
  void SetPlayMode(int selectedMode);
  void StartTimer();
  void onSceneItemClicked(const HogSceneItemVO& sceneItem, bool viaKeys);
  void resetWrongClicks();

  void onTimeOut();
  void onTimeOutPopUpClosed(TimeOutAction action);
  // Does nothing before everything is found.
  void showLevelComplete();
  void afterLevelIsComplete(LevelCompleteAction action);

  void GO_HOME();
  // Out of the open scene: the level stands still while the cover closes.
  void GoHomeCovered();
  // Both close the curtain first, if it is open.
  void loadNextLevel();
  void reloadGameScene() { loadNextLevel(); }

  // For developers: solves one item, or the whole level.
  void guessSceneItem();
  void showLevelCompletePanel();

  // Of a completed level.
  int completedInSeconds = 0;
  float timeCompletionRatio = 0;

  // Spare: nothing calls these at present.
  static HOGGame* HOGGAME() { return Instance(); }
  void showKeysPowerup();

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

  void ListenToParts();
  void BehindCurtain(std::function<void()> then);
  void onLoaderCurtainClosed();
  void onLevelAssetsLoaded(const LevelConfigVO& levelConfig);
  void showPreGamePanel();
  void onPlayModePanelDismissed(StartAction action);
  void initGuessPanel();
  void onGuessItemsIntroFinished();
  void Announce();
  void ShowLevelPlayModeIntro();
  void AllowPlay();
  void ShowLevelFailed();
  bool IsInPlay() const { return phase_ == Phase::Lesson || phase_ == Phase::Playing; }

  Engine::Ref<Loader> curtain_ = Loader::Instance();

  Phase phase_ = Phase::Curtain;
  int currentLevel_ = 0;
  PlayContext context_;
  std::vector<Engine::Ref<SceneImgItem>> shuffledItems_;
  Engine::Ref<sfx::SFXRenderer> sfxRenderer_;
};

}  // namespace HiddenObject
