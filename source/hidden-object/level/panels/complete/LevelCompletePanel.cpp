/*
 * Runs the result panel from the first animation to the action that closes it.
 * StartLevelComplete() stores the outcome and starts the result show, whose events bring in the
 * buttons, the card of a new feature or the next step of the star tutorial. Once the intro is
 * over, at most one message is chosen. Buttons that leave the panel go through
 * ShowOffersThenClose(), which marks the panel as leaving, waits for prompts, and then closes it.
 * The state of the tutorial decides which buttons work and what each event does.
 */
#include "hidden-object/level/panels/complete/LevelCompletePanel.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/core/state/Music.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/ads/RewardedOffer.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/panels/complete/Interstitial.h"
#include "hidden-object/level/rules/AfterLevel.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"
#include "utils/WaitForResult.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using enum LevelCompleteAction;
using metagame::Api;

// The order matters: the number of keys already stored is the index of the next one to use. With
// none stored it is entry 0, with one stored it is entry 1.
constexpr std::array kStarPromptKeys{"Star3WarningShowed", "Star5WarningShowed"};
constexpr char kFeedbackKey[] = "feedbackFormSent";

const UserDataVO& Record() {
  return PlayerRecord::Instance().Get();
}

PromptConditions CurrentPromptConditions() {
  return {.stars = Api::GetStars(),
          .shownStarPrompts = static_cast<int>(std::ranges::count_if(kStarPromptKeys, &Preferences::Has)),
          .wasIncompleteLevelExplained = Record().IncompleteLevelExplainerSeen,
          .canAskForFeedback =
              Preferences::GetText(kFeedbackKey) != "yes" && PopUpManager::Instance()->HasFeedbackForm()};
}

// The button becomes active when its motion starts, not when the motion is created. GoBack()
// relies on this to tell whether the home button is there yet.
Motion PopIn(RectNode& button, double delay) {
  return ScaleTo(button, 1.f, 0.7).From(0.75f).Delay(delay).Eased(Ease::ElasticEaseOut).OnStart([&button] {
    button.SetActive(true);
  });
}

void CreditAdditionalStars() {
  Api::IncrementStarsCount(LevelResult::kStarsOfALevel);
  Api::CommitSave();
}

// Opens a window with the function `open`, and waits until the window has closed.
Routine WaitUntilClosed(std::function<void(Action onClosed)> open) {
  // Shared between this routine and the callback, so it lives until both have let go of it.
  const auto closed = std::make_shared<Zelbrook::Utils::WaitForContinue>();
  open([closed] { closed->Continue(); });
  co_await closed;
}

// Offers to remove all advertisements, and waits until the offer has closed.
Routine showNoAdsSpecialOffer(const ConfApi& conf) {
  // True if the offer and the advertisements are set to the same level, or if the branch doesn't
  // set the offer level itself. With both at 5 it is true; with the offer at 5, set by the branch,
  // and advertisements at 8, it is false.
  const bool preAds = conf.Get(Conf::showNoAdOfferAfterLevel) == conf.Get(Conf::intAdShowAtLevel) ||
                      !conf.selectedBranch.contains(Conf::showNoAdOfferAfterLevel.name);
  return WaitUntilClosed([preAds](Action onClosed) {
    PopUpManager::Instance()->ShowNoAdsSpecialOffer(preAds, std::move(onClosed), false);
  });
}

void IntroduceFeatureAfterReturnToMuseum(UnlockFeatureType feature, RoomID questRoom) {
  // Copies the feature and the room, since the callback runs later and must not depend on the
  // panel.
  MetagameTransitionOverlay::Instance()->onOutAnimFinishedCallback = [=] {
    if (feature == UnlockFeatureType::CustomFurniture)
      return MuseumScreens::ShowRewardFurniture(questRoom, false);
    MuseumScreens::showPostTransitionMetagamePopUp(feature);
  };
}

}  // namespace

void LevelCompletePanel::StartLevelComplete(const LevelOutcome& outcome, OnClose onClose) {
  // Store the outcome first: IsStarTutorialDue() and assignBtns() both read it.
  outcome_ = outcome;
  onClose_ = std::move(onClose);
  if (IsStarTutorialDue()) starTutorial_ = StarTutorial::DoubleStars;
  assignBtns();
  backdrop->onClick = [this] { onAnyClick(); };

  if (outcome.result.IsLevelComplete()) music->increaseLevelMusicIDX();
  music->PlayLevelCompleteMusic();
  HUDManager::Instance()->SlideIn();
  // Subscribe to all three events before Play(), or an event raised early would be lost.
  ResultShow& resultAnimations = *show;
  resultAnimations.onButtonsDue.Subscribe(*this, &LevelCompletePanel::showButtons);
  resultAnimations.onFinished.Subscribe(*this, &LevelCompletePanel::OnResultAnimationFinished);
  resultAnimations.onStarsCounted.Subscribe(*this, &LevelCompletePanel::ShowHomeButtonHelp);
  resultAnimations.Play(outcome);
}

// The double-stars button must be on offer. The tutorial locks the home button until the stars
// have been doubled, so without that button the player couldn't get on.
bool LevelCompletePanel::IsStarTutorialDue() const {
  const int firstTutorialLevel =
      Vantorel::RenovationGame::RenovationGameApi::Timeline().baseMechanicsTutorial;
  return outcome_.playedLevel.IsMainTrackLevel(firstTutorialLevel) && !Record().LevelCompleteTutorialSeen &&
         outcome_.result.ShowDoubleStarButton;
}

// An incomplete level gets no confetti. Otherwise half the sum of the ratings counts, rounded
// down: 3 and 2 give 2 explosions, while 0 and 1 give the minimum of 1.
void LevelCompletePanel::OnShown() {
  hostCharacter_.SlideIn(AvatarControler::Pos::LEVEL_COMPLETE, AvatarControler::Seq::HAPPY);
  hostCharacter_.SetTemporarilyHidden(static_cast<bool>(gameState.showingStore));
  if (!outcome_.result.IsLevelComplete()) return;
  // The panel rates the combo bonus and the time bonus with up to three stars each. These stars aren't added
  // to the player's stars, but good ratings are rewarded with more confetti.
  confetti->numOfExplosions =
      std::max(1, (outcome_.result.comboBonusInStars + outcome_.result.timeBonusInStars) / 2);
  confetti->StartConfettiSFX();
}

void LevelCompletePanel::onAnyClick() {
  if (show->CanBeSkipped()) show->Skipanim();
}

void LevelCompletePanel::assignBtns() {
  const bool complete = outcome_.result.IsLevelComplete();
  homeBtn->render(LevelCompleteButton::TYPE::HOME, complete);
  playBtn->render(LevelCompleteButton::TYPE::PLAY, complete);
  // Switches the parent, not the button, because showButtons() activates the button itself in
  // either case.
  doubleStarsBtn->Self().Parent()->SetActive(outcome_.result.ShowDoubleStarButton);
  if (!outcome_.playedLevel.IsOnMainLevelTrack()) {
    homeBtn->SetText(Localisation::translate("Back"));
  } else if (outcome_.playedLevel.Level() == 0 || outcome_.isLastLevel) {
    playBtn->ShowInactive();
  }
}

// With an unlocked feature no buttons appear and buttonAnimations_ stays empty;
// OnResultAnimationFinished() shows the card instead.
void LevelCompletePanel::showButtons() {
  if (outcome_.unlockedFeature) return;
  doubleStarsBtn->Activate();
  // The play button comes last, ending at 0.4 + 0.7 = 1.1, so its end stands for the end of the
  // whole intro.
  buttonAnimations_ = {PopIn(doubleStarsBtn->Self(), 0), PopIn(homeBtn->Self(), 0.2),
                       PopIn(playBtn->Self(), 0.4).OnEnd([this] { onIntroAnimFinished(); })};
  if (starTutorial_ != StarTutorial::DoubleStars) return hostCharacter_.PlayIdle();
  giftIcon->SetActive(true);
  videoIcon->SetActive(false);
  // Stays locked until finishHomeBtnTutorial() unlocks it.
  homeBtn->btn->SetInteractable(false);
  tutorial_.ShowDoubleStarsButtonHelp(doubleStarsBtn->Self());
}

void LevelCompletePanel::OnResultAnimationFinished() {
  for (Motion& animation : buttonAnimations_) animation.Complete();
  if (!outcome_.unlockedFeature) return;
  featureUnlock->Show(outcome_.playedLevel.Level(), *outcome_.unlockedFeature,
                      [this] { StartRoutine(ShowOffersThenClose(HOME_COMPLETE)); });
  // No button animation exists in this case to report the end of the intro, so it is reported
  // here.
  onIntroAnimFinished();
}

void LevelCompletePanel::onIntroAnimFinished() {
  // Saves before the check below, so the save also happens when the player is leaving or no
  // message is allowed.
  Api::RemoteSave();
  // Show no message if the player is already leaving the panel, or if the panel shows a tutorial or the card
  // of a new feature.
  if (!isLeaving_ && !outcome_.unlockedFeature && starTutorial_ == StarTutorial::None)
    ShowMessageAfterLevelIfDue();
}

void LevelCompletePanel::ShowMessageAfterLevelIfDue() {
  // One snapshot serves the choice, the index of the key and the number of stars shown, so the
  // three agree.
  const PromptConditions conditions = CurrentPromptConditions();
  switch (ChoosePrompt(outcome_, conditions, conf)) {
    case LevelPrompt::None:
      return;
    case LevelPrompt::NotEnoughPoints:
      HideHostCharacter();
      return IncompleteLevelExplainer->SetActive(true);
    case LevelPrompt::NoLevelIsLeft:
      return tutorial_.ShowThatNoLevelIsLeft(homeBtn->Self());
    case LevelPrompt::Feedback:
      HideHostCharacter();
      return PopUpManager::Instance()->ShowFeedbackPanel();
    case LevelPrompt::StarsCanBeSpent:
      // Valid only while a prompt is left: ChoosePrompt() must not pick this case once both keys
      // are stored, as index 2 is past the end of the array.
      const auto indexOfThisPrompt = static_cast<size_t>(conditions.shownStarPrompts);
      Preferences::SetInt(kStarPromptKeys[indexOfThisPrompt], 1);
      return showBackToHomePrompt(conditions.stars);
  }
}

void LevelCompletePanel::showBackToHomePrompt(int numStars) {
  ExtraScaleTo(homeBtn->Self(), 1.04f, 0.55).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
  tutorial_.ShowLevelCompleteHomePrompt(numStars, homeBtn->Self());
}

// The explainer counts as seen when it is dismissed, not when it opens.
void LevelCompletePanel::DismissExplainer() {
  IncompleteLevelExplainer->SetActive(false);
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.IncompleteLevelExplainerSeen = true; });
  Api::CommitSave();
}

// The order runs from the topmost layer down. A panel that is already leaving ignores the key,
// then come the explainer, the feature card, and the running animations as long as the home button
// hasn't appeared.
void LevelCompletePanel::GoBack() {
  if (!Self().IsInteractable()) return;
  if (IncompleteLevelExplainer->IsActive()) return DismissExplainer();
  if (featureUnlock->Self().IsActive()) return featureUnlock->HandleBackKey();
  if (!homeBtn->Self().IsActive()) return onAnyClick();
  // The tutorial about doubling the stars disables the home button for a while. The back key then asks
  // whether to quit the program.
  homeBtn->btn->interactable ? homeBtn->btn->Click() : MuseumScreens::AskPlayerWhetherToQuit();
}

void LevelCompletePanel::DoubleStars() {
  // Deactivate the button before any stars are credited, since nothing in this function remembers
  // an earlier tap.
  doubleStarsBtn->Deactivate();
  if (starTutorial_ == StarTutorial::DoubleStars) return giveExtraStarFreebie();
  watchRewardedAd2DoubleStar();
}

void LevelCompletePanel::watchRewardedAd2DoubleStar() {
  // The credit stands outside the guarded part and uses nothing of the panel. Only the animation
  // is tied to the panel.
  const auto granted = [showStars = Guarded(*this, [this] { showStarTrailsAndIncreaseStar(); })] {
    CreditAdditionalStars();
    showStars();
  };
  const char* name = "Double_Star_Ad";
  RewardedOffer{.location = name, .requestLocation = name, .logName = name, .onGranted = granted}
      .ShowIfReady();
}

void LevelCompletePanel::giveExtraStarFreebie() {
  // Must be set before the stars are shown, because ShowHomeButtonHelp() reacts to the end of the
  // count only in this state.
  starTutorial_ = StarTutorial::StarsFlying;
  CreditAdditionalStars();
  showStarTrailsAndIncreaseStar();
}

void LevelCompletePanel::showStarTrailsAndIncreaseStar() {
  // Remembered for ShowOffersThenClose(), which then skips the advertisement after closing.
  hasDoubledStars_ = true;
  audio->playReward(AudioManager::REWARD::WATCH_AD_ON);
  show->ShowDoubledStars();
}

void LevelCompletePanel::ShowHomeButtonHelp() {
  if (starTutorial_ != StarTutorial::StarsFlying) return;
  starTutorial_ = StarTutorial::HomeButton;
  tutorial_.ShowHomeButtonHelp(homeBtn->Self(), Guarded(*this, [this] { finishHomeBtnTutorial(); }));
}

void LevelCompletePanel::finishHomeBtnTutorial() {
  ReportInformation("finishHomeBtnTutorial");
  // Both steps are needed to let the player go: loadHome() refuses to act unless the state is
  // None, and showButtons() had disabled the button.
  starTutorial_ = StarTutorial::None;
  homeBtn->btn->SetInteractable(true);
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.LevelCompleteTutorialSeen = true; });
  Api::CommitSave();
}

void LevelCompletePanel::playLevel() {
  const bool complete = outcome_.result.IsLevelComplete();
  // Only another try at an unfinished level counts as a replay; after a complete level the same
  // button leads onwards.
  if (!complete) GameAnalytics::LevelReplay(outcome_.wrongClicks);
  StartRoutine(ShowOffersThenClose(complete ? PLAY_COMPLETE : PLAY_IN_PROGRESS));
}

void LevelCompletePanel::loadHome() {
  if (starTutorial_ != StarTutorial::None) return;
  StartRoutine(ShowOffersThenClose(outcome_.result.IsLevelComplete() ? HOME_COMPLETE : HOME_IN_PROGRESS));
}

Routine LevelCompletePanel::ShowOffersThenClose(LevelCompleteAction action) {
  // Set this before Skipanim(). Skipping can bring the intro to its end, and onIntroAnimFinished()
  // would otherwise open a message over a panel that is closing.
  isLeaving_ = true;
  Self().SetInteractable(false);
  ResultShow& resultAnimations = *show;
  resultAnimations.Skipanim();
  // Evaluated once and kept, as the answer is needed again below, after the prompt has been shown.
  const bool isRatingDue = ShouldAskForAppRating(outcome_);
  if (isRatingDue) co_await showRatingPrompt();
  const bool hasBoughtAdRemoval = Record().RemoveAds;
  // ShowInterstitialAd() reads RemoveAds afresh, so a purchase recorded during this offer also
  // prevents the advertisement after closing.
  if (!hasBoughtAdRemoval && IsAdRemovalOfferDue(outcome_.playedLevel, conf))
    co_await showNoAdsSpecialOffer(conf);

  audio->playClick();
  HUDManager::Instance()->SlideOut();
  confetti->StopConfettiSFX();
  HideHostCharacter();
  if (outcome_.result.IsLevelComplete()) LeaveCompletedLevel();
  if (outcome_.unlockedFeature)
    IntroduceFeatureAfterReturnToMuseum(*outcome_.unlockedFeature, outcome_.questRoom);

  // A rating prompt, a new feature or doubled stars each rule out the advertisement, including
  // stars doubled for free in the tutorial.
  const bool wouldAdAnnoyPlayer = isRatingDue || outcome_.unlockedFeature || hasDoubledStars_;
  Close(action, wouldAdAnnoyPlayer ? AdAfterwards::None : AdAfterwards::IfDue);
}

void LevelCompletePanel::LeaveCompletedLevel() {
  ReportInformation("REseting level points");
  Shared<Music>().gameTrackLoaded = false;
  outcome_.playedLevel.LeaveFinishedChallengeOrQuest();
}

void LevelCompletePanel::Close(LevelCompleteAction action, AdAfterwards ad) {
  // Captures copies and not the panel, which may be gone when this runs. The owner hears of the
  // action before any advertisement is requested.
  const auto afterClosing = [music = music, onClose = onClose_, action, playedLevel = outcome_.playedLevel,
                             ad] {
    music->StopMenuMusic();
    CallIfSet(onClose, action);
    if (ad == AdAfterwards::IfDue) ShowInterstitialAd(playedLevel);
  };
  // Going home closes the panel behind the transition to the museum; the play actions only animate
  // it out.
  if (IsGoingHome(action)) {
    CloseBehindTransition(afterClosing);
  } else {
    AnimateOut(afterClosing);
  }
}

Routine LevelCompletePanel::showRatingPrompt() {
  HideHostCharacter();
  return WaitUntilClosed(
      [](Action onClosed) { PopUpManager::Instance()->ShowRatingPrompt(std::move(onClosed)); });
}

// Also removes the tutorial's help, so that neither the help nor the host stays in front of a
// prompt.
void LevelCompletePanel::HideHostCharacter() {
  tutorial_.HideLevelCompleteHelp();
  hostCharacter_.SlideOut();
}

}  // namespace HiddenObject
