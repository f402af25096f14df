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

// Controls one attempt at a level, from the loading curtain to the transition out of the level. Each attempt
// loads the level's engine scene again. The file of this scene (level.json) connects the parts of the level,
// such as the tray, with each other. They report to this class through events.
class HOGGame : public Engine::Widget, public Engine::Single<HOGGame>, protected LevelPart {
 public:
  // The phases are in the order in which a level passes through them. Only a time extension leads back, from
  // TimedOut to Playing. ModeIntro is the explanation of a new play mode. Tutorials belong to Playing.
  enum class Phase { Curtain, Loading, StartPanel, TrayIntro, ModeIntro, Playing, TimedOut, Ended, Leaving };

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
  Engine::Ref<Engine::RectNode> topLevel;  // layer above the picture, header and tray, but below the panels
  Engine::Ref<Engine::RectNode> blackFade;
  FIELDS(scene, zoom, taps, tray, director, lesson, clock, bonusBar, boosters, boosterPanel, panels, topLevel,
         blackFade)

  // OnStarted() is raised just before play begins. OnQuit() is raised when the player leaves the level and
  // returns to the museum, the part of the game outside the levels. Both events still exist after the level
  // is unloaded, so subscriptions are kept.
  static Engine::Event<>& OnStarted();
  static Engine::Event<>& OnQuit();

  Phase CurrentPhase() const { return phase_; }
  int currentLevel() const { return currentLevel_; }
  bool IsHardLevel() const { return currentLevel_ >= 10 && currentLevel_ % 5 == 0; }
  // The play mode in which the level begins. It is known when the start panel opens. In a hard level, the
  // slot machine on this panel can still change it.
  PlayMode origPlayMode() const;
  // Points for one found item, without the multipliers for the bonus bar and double rewards.
  int scoreIncrement() const;
  int wrongClicksCount() const;
  bool isTimeOut() const { return phase_ == Phase::TimedOut; }
  Findables ItemsToFind() const;
  // The component that draws the level's ambient effects, such as snow. The function creates it if there is
  // none yet.
  using AmbientVisualEffects = sfx::SFXRenderer;
  AmbientVisualEffects& getSFXRenderer();

  // Sets the play mode that the slot machine on the start panel of a hard level has selected.
  void SetPlayMode(int selectedMode);
  void StartTimer();
  enum class ClickSource { Player, Booster };
  void onSceneItemClicked(const HogSceneItemVO& sceneItem, ClickSource source);
  void resetWrongClicks();

  void onTimeOut();
  void onTimeOutPopUpClosed(TimeOutAction action);
  // Ends the level and shows its result. Does nothing if some items haven't been found yet.
  void showLevelComplete();
  void afterLevelIsComplete(LevelCompleteAction chosenByPlayer);

  void GO_HOME();
  // Returns to the museum from a level that is still visible: pauses the level, and leaves it when a
  // transition has covered the screen.
  void GoHomeBehindTransition();
  // Both functions leave this level and load the next one, or this level again if it isn't completed yet.
  // All levels use the same engine scene, which is loaded again behind the closed loading curtain.
  void loadNextLevel();
  void reloadGameScene() { loadNextLevel(); }

  // For developers: the first function finds one item, and the second one completes the level.
  void guessSceneItem();
  void showLevelCompletePanel();

  // Set when all items are found. The ratio is `completedInSeconds` divided by 180, the expected number of
  // seconds.
  int completedInSeconds = 0;
  float timeCompletionRatio = 0;

  // Spare: not called in this repository, but code outside it may need these functions.
  static HOGGame* HOGGAME() { return Instance(); }
  void showKeysPowerup();

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

  void SubscribeToEvents();
  void CountFoundItem(const std::string& itemName, int points);
  void CloseCurtainThen(std::function<void()> action);
  void onLoaderCurtainClosed();
  void onLevelAssetsLoaded(const LevelConfigVO& levelConfig);
  void PrepareLevelPicture();
  void ChooseOrderOfItems();
  void CreateAmbientVisualEffects();
  void showPreGamePanel();
  StartPanelCallbacks MakeStartPanelCallbacks();
  void FadeToBlack();
  void onPlayModePanelDismissed(StartAction action);
  // Fills the tray with the items to find. In a coin hunt, it starts the hunt instead.
  void initGuessPanel();
  void MoveItemsWithoutAnagramToEnd();
  void StartCoinHunt();
  void onGuessItemsIntroFinished();
  void PrepareForPlay();
  void ShowLevelPlayModeIntro();
  void StartAcceptingTaps();
  void StopPlayAfterTimeOut();
  void OfferMoreTime();
  void ShowLevelFailed();
  void EndPlay();
  void MeasureCompletionTime();
  bool IsInPlay() const { return phase_ == Phase::ModeIntro || phase_ == Phase::Playing; }

  Engine::Ref<Loader> curtain_ = Loader::Instance();

  Phase phase_ = Phase::Curtain;
  int currentLevel_ = 0;
  PlayContext context_;
  std::vector<Engine::Ref<SceneImgItem>> shuffledItems_;
  Engine::Ref<AmbientVisualEffects> ambience_;
};

}  // namespace HiddenObject
