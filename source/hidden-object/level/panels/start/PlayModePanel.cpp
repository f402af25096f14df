/*
 * Shows the start panel of a level and leads the player from there into play or back home.
 * OnStart() takes the current context, which the other methods then rely on, and fills in the
 * header, preview and energy cost. Tutorials wait until the loading doors have opened. play()
 * checks the energy, blocks input, pays, and closes the panel when the flying bolt arrives,
 * whereas goHome() closes it without paying. Both go through Close(), which reports the chosen
 * action to the owner.
 */
#include "hidden-object/level/panels/start/PlayModePanel.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using metagame::Api;

constexpr int kLowEnergy = 20;
constexpr int kLevelWithPlayArrow = 1;

bool HasUnlimitedEnergy() {
  return Api::IsEnergyUnlimited() || EnergyManager::Instance().zenMode;
}

}  // namespace

int PlayModePanel::EnergyCost() const {
  return HasUnlimitedEnergy() ? 0 : conf.Get(Conf::energyCost_toPlayScene);
}

void PlayModePanel::OnStart() {
  ModalPanel::OnStart();
  context_ = PlayContext::Current();
  PrepareDoubleRewardsTutorial();
  ShowHeader();
  ShowLevelPreview();
  ShowEnergyCost();
  constexpr double kSecondsBetweenUpdates = 0.5, kHudDelay = 1.2;
  // Repeated because unlimited energy can begin or end while the panel is open.
  Every(kSecondsBetweenUpdates, [this] { ShowEnergyCost(); });
  DisableHomeButtonInFirstLevel();
  // onModeSelectorBtnClicked() calls this callback without checking it, so the selector is offered
  // only if the callback is set.
  const bool canPlayerSelectMode = context_.IsOnMainLevelTrack() && callbacks.onModeSelected;
  if (canPlayerSelectMode) ShowHardModeSelector();
  if (!gameState.HUDVisible) hud_->SlideIn(kHudDelay);
}

void PlayModePanel::PrepareDoubleRewardsTutorial() {
  // The bowl uses this reference as soon as its reward is granted, so it has to be set before the
  // player can fill the bowl.
  doubleRewards->maxBonusButtonForTutorial = maxBonus->Self();
}

void PlayModePanel::DisableHomeButtonInFirstLevel() {
  constexpr int kFirstLevel = 0;
  const bool hasMuseum = !gameState.standaloneMode;
  // Levels count from 0. With the button disabled, the back key asks about quitting instead of
  // going home.
  if (hasMuseum && context_.IsMainTrackLevel(kFirstLevel)) homeBtn->SetInteractable(false);
}

void PlayModePanel::OnShown() {
  loadingScreenOpened_ = LoaderSlidingDoors::OnOpened().Subscribe([this] {
    // Ends the subscription at the first opening, so that later openings don't show the tutorial
    // again.
    loadingScreenOpened_.End();
    showTutorial();
  });
  CallIfSet(callbacks.onIntroAnimFinished);
  music->PlayLevelStartMusic();
}

void PlayModePanel::OnDestroy() {
  // If the doors have not opened yet, the subscription still refers to this panel and must end
  // with it.
  loadingScreenOpened_.End();
}

void PlayModePanel::ShowHeader() {
  const bool main = context_.IsOnMainLevelTrack();
  titleTxt->SetText(context_.StartPanelTitle());
  titleTxt->SetStyle(main ? normalLevelHeadingStyle : specialLevelHeadingStyle);
  headerFillSolid_img->Self().SetActive(main);
  headerFillProgress_img->Self().SetActive(!main);
  if (main) return;
  // At least 1, so that an empty challenge or quest doesn't cause a division by zero. Level 2 of 5
  // fills the bar to 0.4.
  const int numLevels = std::max(1, context_.LevelCountOfChallengeOrQuest());
  headerFillProgress_img->SetFillAmount(static_cast<float>(context_.Level()) / static_cast<float>(numLevels));
}

void PlayModePanel::ShowLevelPreview() {
  // Without a picture, the preview keeps the sprite and aspect it already has.
  if (const SpriteRef picture = AssetsManager::Instance().getPreviewSprite()) {
    preview->SetSprite(picture);
    preview->Self().Get<KeepAspect>()->SetAspect(picture->Size().x / picture->Size().y);
  }
  descriptionTxt->SetText(AssetsManager::Instance().PlayModeDesc());
  const float progress = gameState.starProgress();
  progressStar->SetProgress(progress);
  // The star appears only for partial progress, such as 0.4, and not for an untouched or full
  // star.
  progressStar->Self().SetActive(context_.IsOnMainLevelTrack() && progress != 0 && progress != 1);
}

void PlayModePanel::ShowEnergyCost() {
  const int cost = EnergyCost();
  energyCostTxt->SetText(std::to_string(cost));
  // At a cost of 0 both the number and the bolt disappear, and they return if a later update finds
  // a cost.
  for (RectNode* part : {&energyCostTxt->Self(), bolt_rt.Get()}) part->SetActive(cost > 0);
}

void PlayModePanel::ShowHardModeSelector() {
  NormalHeader->SetActive(false);
  hardModeSelector->Self().SetActive(true);
  hardModeSelector->OnPlayModeSelected.Subscribe(*this, &PlayModePanel::onModeSelectorBtnClicked);
}

void PlayModePanel::onModeSelectorBtnClicked(PlayMode selectedMode) {
  NormalHeader->SetActive(true);
  hardModeSelector->Self().SetActive(false);
  ReportInformation("selectedMode : {}", EnumText(selectedMode));
  callbacks.onModeSelected(selectedMode);
  // Read after the callback, so that a change of mode made there shows in the description.
  descriptionTxt->SetText(AssetsManager::Instance().PlayModeDesc());
}

void PlayModePanel::showTutorial() {
  // The doors may open when the player is already leaving, and help would then cover a closing
  // panel.
  if (!context_.IsOnMainLevelTrack() || gameState.gameTransitioning) return;
  const auto& tutorialLevels = Vantorel::RenovationGame::RenovationGameApi::Timeline();
  const bool isMaxBonusTutorialDue =
      tutorialState.tutLevel == TutLevel::MAX_BONUS || context_.Level() == tutorialLevels.maxBonusTutorial;
  // The returns give the tutorials a priority: Max Bonus first, then double rewards, and energy
  // only if neither is due.
  if (isMaxBonusTutorialDue) return ExplainMaxBonusBooster();
  if (context_.Level() == tutorialLevels.watchAdTutorial) return ExplainDoubleRewards();
  ShowEnergyTutorial();
  if (context_.Level() == kLevelWithPlayArrow) tutorial_.TogglePlayBtnArrow(true, playButton->Self());
}

void PlayModePanel::ExplainMaxBonusBooster() {
  if (!gameState.maxBonusActive()) tutorial_.ShowHelp(Tutorial::HelpType::MAX_BONUS, maxBonus->Self(), {});
}

void PlayModePanel::ExplainDoubleRewards() {
  if (!gameState.doubleRewardsActive())
    tutorial_.ShowHelp(Tutorial::HelpType::WATCH_AD, doubleRewards->Self(), {});
}

void PlayModePanel::ShowEnergyTutorial() {
  const AssetsManager& assets = AssetsManager::Instance();
  if (assets.debugVersion) tutorial_.ShowEnergyStoreTutorial(Self());
  // With kLowEnergy at 20, a player with 20 energy can get the intro text. With 19, the energy
  // store is explained instead, unless it has been used, energy is unlimited or the tutorial was
  // seen.
  if (Api::GetEnergy() >= kLowEnergy || gameState.energyStoreUsed) {
    if (conf.Get(Conf::showIntroDialog)) tutorial_.ShowLevelIntroText(playButton->Self());
  } else if (!HasUnlimitedEnergy() && !assets.UserData().EnergyTutorialSeen) {
    tutorial_.ShowEnergyStoreTutorial(Self());
  }
}

void PlayModePanel::play() {
  // Read once, so that the check and the payment use the same amount even if unlimited energy ends
  // in between.
  const int cost = EnergyCost();
  audio->stopSFXLoop();
  if (context_.IsMainTrackLevel(kLevelWithPlayArrow)) tutorial_.TogglePlayBtnArrow(false, playButton->Self());
  // Returns before input is blocked or anything is paid, so the panel stays usable after a visit
  // to the store.
  if (Api::GetEnergy() < cost) return StoreLaunchers::ShowEnergyStore(StoreLaunchers::RequiredLevel::None);
  // Blocked before paying, so that a second tap during the flight can't pay again.
  BlockInput();
  PayForLevel(cost);
  FlyEnergyIconToPanelThenStartLevel();
}

void PlayModePanel::PayForLevel(int energy) {
  Api::IncrementEnergy(-energy);
  maxBonus->UseUpMaxBonusBooster();
  doubleRewards->UseUpDoubleRewards();
  // One save after all three changes, which the two UseUp functions leave to their caller.
  Api::CommitSave();
}

void PlayModePanel::FlyEnergyIconToPanelThenStartLevel() {
  const auto startLevel = Guarded(*this, [this] { Close(closeAction::PLAY); });
  PathItemAnimator::Instance()->AnimateOnPath(PathItemAnimator::Type3D::BOLT, hud_->getBoltRT(), bolt_rt, {},
                                              startLevel);
}

void PlayModePanel::goHome() {
  BlockInput();
  if (context_.Level() == kLevelWithPlayArrow) tutorial_.TogglePlayBtnArrow(false, playButton->Self());
  PlayContext::LeaveChallengeOrQuest();
  CallIfSet(callbacks.onOutAnimStart);
  Close(closeAction::HOME);
}

// Called by the back key. If the home button is disabled, asks whether to quit the program.
void PlayModePanel::GoBack() {
  // After BlockInput() the panel is already closing, so the back key is ignored.
  if (!panel->IsInteractable()) return;
  homeBtn->interactable ? homeBtn->Click() : MuseumScreens::AskPlayerWhetherToQuit();
}

void PlayModePanel::BlockInput() {
  panel->SetInteractable(false);
  // showTutorial() checks this flag and shows nothing once the panel is closing.
  gameState.gameTransitioning.SetFor(*this);
}

void PlayModePanel::Close(closeAction action) {
  audio->stopSFXLoop();
  hud_->SlideOut();
  tutorial_.DismissLevelIntroText();

  // Copies the callback and the action, so the report doesn't depend on the panel's members when
  // the closing animation ends.
  const auto report = [onClose = callbacks.onClose, action] { CallIfSet(onClose, action); };
  if (action == closeAction::HOME) return CloseBehindTransition(report);
  AnimateOut(report);
}

}  // namespace HiddenObject
