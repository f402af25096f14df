#pragma once

#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/LevelCompleteHeader.h"
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"
#include "hidden-object/level/panels/widgets/ProgressStarWidget.h"
#include "hidden-object/level/rules/Settlement.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

// Acts out a result that has been credited already: counts it up, fills the star and flies the earnings to
// the HUD. Nothing depends on how far it gets.
class ResultShow : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<LevelCompleteHeader> header;
  Engine::Ref<LevelCompleteStar> progressStar;
  Engine::Ref<ProgressStarWidget> comboProgressStarWidget, timeProgressStarWidget;
  Engine::Ref<Engine::Text> WellDoneBigTxt, pointsToEndLevelTxt, scoreTxt, pointsTxt, coinsTxt, starsTxt;
  Engine::Ref<Engine::RectNode> coinsGFX, skipTip, celebration;
  FIELDS(header, progressStar, comboProgressStarWidget, timeProgressStarWidget, WellDoneBigTxt,
         pointsToEndLevelTxt, scoreTxt, pointsTxt, coinsTxt, starsTxt, coinsGFX, skipTip, celebration)

  // When the buttons may come, and when all has been shown; each once, at a skip too.
  Engine::Event<> onButtonsDue, onFinished;
  // The HUD shows every star that the player has.
  Engine::Event<> onStarsCounted;

  // The HUD must have been asked in before.
  void Play(const Settlement& settled);
  bool CanBeSkipped() const { return !finished_ && !settled_.played.IsMainLevel(0); }
  // Ends every step at once.
  void Skipanim();
  // Three more stars have been credited.
  void ShowDoubledStars();

 private:
  // `play` starts a step and returns the seconds until the next one; `finish` leaves it as it is at its end.
  struct Step {
    double (ResultShow::*play)();
    void (ResultShow::*finish)();
  };
  static const Step kSteps[];

  void OnDestroy() override;
  Engine::Routine PlaySteps();
  void translateNextLevelPoints();

  double Greet();
  void FinishGreeting();
  double animateTopCounters();
  void FinishCounters();
  double AnimateInComboProgressStars();
  void FinishBonusStars();
  double AwaitProgressStar();
  void FinishProgressStar();
  double animateFlyCoinAndStar();
  void FinishFlights();
  double FinishAnimSequence();
  void Finish();

  void FlyStars();
  void increaseStarCount();

  Engine::Ref<HUDManager> hud_ = HUDManager::Instance();
  Engine::Ref<PathItemAnimator> flights_ = PathItemAnimator::Instance();
  Settlement settled_;
  int starsOnHud_ = 0;
  bool greeted_ = false, finished_ = false;
  bool isNearly_ = false;  // which of two encouragements is given
  double countSeconds_ = 0, fillSeconds_ = 0;
  std::array<TxtNumAnimator, 3> counters_;
};

}  // namespace HiddenObject
