#pragma once

#include "engine/input/Input.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/Answers.h"
#include "hidden-object/level/panels/complete/FeatureUnlock.h"
#include "hidden-object/level/panels/complete/ResultShow.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/level/panels/widgets/LevelCompleteButton.h"
#include "hidden-object/level/tutorials/Tutorial.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/panels/ConfettiExplosionsClone.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// The result panel of a level in which everything was found. It shows what the player has earned, and can
// offer to double the stars. It leads to the next level, to another attempt, or back to the museum. A tap
// anywhere skips the animations, except after the first level.
class LevelCompletePanel : public ModalPanel, public Engine::PressListener, protected LevelPart {
 public:
  using Status = LevelStatus;
  using OnClose = std::function<void(LevelCompleteAction)>;

  Engine::Ref<ResultShow> show;
  Engine::Ref<LevelCompleteButton> homeBtn, playBtn;
  Engine::Ref<BtnActivatorToggle> doubleStarsBtn;
  Engine::Ref<Engine::RectNode> giftIcon, videoIcon, IncompleteLevelExplainer;
  Engine::Ref<FeatureUnlock> featureUnlock;
  Engine::Ref<ConfettiExplosionsClone> confetti;
  FIELDS_OF(ModalPanel, show, homeBtn, playBtn, doubleStarsBtn, giftIcon, videoIcon, IncompleteLevelExplainer,
            featureUnlock, confetti)

  void StartLevelComplete(const LevelOutcome& outcome, OnClose onClose);

  void playLevel();
  void loadHome();
  void DoubleStars();
  void DismissExplainer();
  void GoBack();
  void onLevelCompleteTutorialFinished() { starTutorial_ = StarTutorial::None; }
  // For developers: asks the player for a rating.
  void testShowRateUs() { StartRoutine(showRatingPrompt()); }
  METHODS(playLevel, loadHome, DoubleStars, DismissExplainer, GoBack, onLevelCompleteTutorialFinished,
          testShowRateUs)

 private:
  // The state of the tutorial after the first level. The player doubles the stars for free, and then learns
  // how to return to the museum.
  enum class StarTutorial { None, DoubleStars, StarsFlying, HomeButton };

  void OnShown() override;
  void OnTap(const Engine::Pointer&) override { onAnyClick(); }
  // Skips the animations, if the player may do that.
  void onAnyClick();

  // Sets the look and the texts of the buttons.
  void assignBtns();
  void showButtons();
  void OnResultAnimationFinished();
  void onIntroAnimFinished();
  void ShowMessageAfterLevelIfDue();
  void showBackToHomePrompt(int numStars);

  // Shows an advertisement if one is ready. The stars are doubled if the player watches it.
  void watchRewardedAd2DoubleStar();
  void giveExtraStarFreebie();
  // Shows that the number of stars has doubled. The additional stars must already be credited.
  void showStarTrailsAndIncreaseStar();
  void ShowHomeButtonHelp();
  void finishHomeBtnTutorial();

  // All buttons that close the panel call this function. It first shows questions and offers that are due.
  // Then it closes the panel, and an advertisement may follow.
  Engine::Routine ShowOffersThenClose(LevelCompleteAction action);
  // Asks the player for a rating, and waits for the answer.
  Engine::Routine showRatingPrompt();
  bool IsStarTutorialDue() const;
  void LeaveCompletedLevel();
  enum class AdAfterwards { None, IfDue };
  void Close(LevelCompleteAction action, AdAfterwards ad);
  void HideHostCharacter();

  Tutorial& tutorial_ = Tutorial::Instance();
  AvatarControler& hostCharacter_ = Engine::Shared<AvatarControler>();
  LevelOutcome outcome_;
  OnClose onClose_;
  StarTutorial starTutorial_ = StarTutorial::None;
  bool hasDoubledStars_ = false, isLeaving_ = false;
  std::vector<Engine::Motion> buttonAnimations_;
};

}  // namespace HiddenObject
