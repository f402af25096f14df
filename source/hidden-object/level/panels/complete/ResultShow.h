#pragma once

#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/LevelCompleteHeader.h"
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"
#include "hidden-object/level/panels/widgets/ProgressStarWidget.h"
#include "hidden-object/level/rules/LevelOutcome.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

// Plays the animations of the result panel: it counts up the points, fills the large star, and lets coins and
// stars fly to the counters at the top of the screen. The rewards are already saved, so the animations can be
// interrupted at any time.
class ResultShow : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<LevelCompleteHeader> header;
  Engine::Ref<LevelCompleteStar> progressStar;
  Engine::Ref<ProgressStarWidget> comboProgressStarWidget, timeProgressStarWidget;
  Engine::Ref<Engine::Text> WellDoneBigTxt, pointsToEndLevelTxt, scoreTxt, pointsTxt, coinsTxt, starsTxt;
  Engine::Ref<Engine::RectNode> coinsGFX, skipTip, celebration;
  FIELDS(header, progressStar, comboProgressStarWidget, timeProgressStarWidget, WellDoneBigTxt,
         pointsToEndLevelTxt, scoreTxt, pointsTxt, coinsTxt, starsTxt, coinsGFX, skipTip, celebration)

  // Raised when the buttons may appear, and when all animations have ended. Each event is raised once, even
  // if the player skips the animations.
  Engine::Event<> onButtonsDue, onFinished;
  // Raised when the counter at the top of the screen shows all stars of the player.
  Engine::Event<> onStarsCounted;

  // Call HUDManager::SlideIn() before this function.
  void Play(const LevelOutcome& outcome);
  bool CanBeSkipped() const { return !isFinished_ && !outcome_.playedLevel.IsMainTrackLevel(0); }
  // Jumps to the end of all animations.
  void Skipanim();
  // Shows that the number of stars has doubled. The additional stars must already be credited.
  void ShowDoubledStars();

 private:
  struct Step;
  static const Step kSteps[];
  using SecondsUntilNextStep = double;

  void OnDestroy() override;
  Engine::Routine PlayResultAnimations();
  void ShowTotalsWithoutNewRewards();
  void SetUpBonusStars();
  void PrepareLevelStarsForAnimation();
  void SetUpTexts();
  // Writes the texts about the result in the player's language.
  void translateNextLevelPoints();
  SecondsUntilNextStep PlayApplauseAndPraise();
  void ShowResultTexts();
  SecondsUntilNextStep animateTopCounters();
  void SkipToFinalCounts();
  SecondsUntilNextStep AnimateInComboProgressStars();
  void SkipToFinalBonusStars();
  SecondsUntilNextStep RemainingSecondsOfStarAnimation();
  void SkipProgressStarAnimation();
  SecondsUntilNextStep animateFlyCoinAndStar();
  void SkipFlyingCoinsAndStars();
  // The last step: animates the final texts if the level is complete, and raises onFinished.
  SecondsUntilNextStep FinishAnimSequence();
  void ReportAnimationsFinished();

  void FlyStarsToCounter();
  void increaseStarCount();

  Engine::Ref<HUDManager> hud_ = HUDManager::Instance();
  Engine::Ref<PathItemAnimator> flights_ = PathItemAnimator::Instance();
  LevelOutcome outcome_;
  int starsOnHud_ = 0;
  bool hasShownResultTexts_ = false, isFinished_ = false;
  bool saysNearlyThere_ = false;  // chooses between the texts "NEARLY THERE!" and "ALMOST THERE!"
  double countSeconds_ = 0, fillSeconds_ = 0;
  std::array<TxtNumAnimator, 3> counters_;
};

}  // namespace HiddenObject
