/*
 * Runs one attempt at a level from loading to leaving. `phase_` drives it: the curtain closes, the
 * assets load, the start panel opens, the tray shows its items, the play mode is explained and
 * play begins, until the level is completed, time runs out or the player leaves. Most steps are
 * started by callbacks from panels, the tray, the clock or the curtain, so many methods first
 * check the phase and return if their moment has passed. Found items flow through
 * onSceneItemClicked into `search` and the points in `gameState`.
 */
#include "hidden-object/level/HOGGame.h"

#include "engine/base/MustHold.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/helpers/Extensions.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/Consts.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/LevelPreparation.h"
#include "hidden-object/level/ambience/SFXRenderer.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/PowerupPanel.h"
#include "hidden-object/level/hud/SpamClickingOverlay.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hud/TotalAndFoundCounter.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/level/rules/CarriedPoints.h"
#include "hidden-object/level/scene/PlayModeDirector.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneTaps.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/level/tutorials/LevelLesson.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

// Kept in Shared instead of in HOGGame, so the events do not belong to one particular game object.
struct LevelEvents {
  Event<> started, quit;
};

// Remembers which items the previous level asked for, and moves them to the end of the next level's list.
// Levels contain more items than the player has to find, so these items are rarely needed again.
class ItemsOfPreviousLevel {
 public:
  void MoveToEndOf(std::vector<Ref<SceneImgItem>>& items) const {
    // The stable partition keeps the shuffled order within both groups. If the list is A, B, C, D
    // and B was asked for before, the result is A, C, D, B.
    std::ranges::stable_partition(items,
                                  [&](const auto& item) { return !names_.contains(item->sceneItem().name); });
  }

  void RememberFirst(int count, const std::vector<Ref<SceneImgItem>>& items) {
    names_.clear();
    // If the list has fewer than `count` items, `take` simply stops at its end.
    for (const auto& item : items | std::views::take(count)) names_.insert(item->sceneItem().name);
  }

 private:
  // Has to outlive the level, which is why HOGGame reaches this object through Shared.
  std::set<std::string> names_;
};

float RoundedToTwoDecimals(float ratio) {
  // For example, 0.734 becomes 73 and then 0.73.
  return static_cast<float>(RoundToInt(ratio * 100)) * 0.01f;
}

}  // namespace

Event<>& HOGGame::OnStarted() {
  return Shared<LevelEvents>().started;
}
Event<>& HOGGame::OnQuit() {
  return Shared<LevelEvents>().quit;
}

PlayMode HOGGame::origPlayMode() const {
  return director->origPlayMode();
}
int HOGGame::scoreIncrement() const {
  return director->scoreIncrement();
}
int HOGGame::wrongClicksCount() const {
  return taps->tapRules.wrongClicksCount();
}

Findables HOGGame::ItemsToFind() const {
  return director->ItemsToFind();
}

HOGGame::AmbientVisualEffects& HOGGame::getSFXRenderer() {
  if (!ambience_) CreateAmbientVisualEffects();
  return *ambience_;
}

void HOGGame::CreateAmbientVisualEffects() {
  ambience_ = AmbientVisualEffects::CreateOn(*scene->effects);
}

void HOGGame::OnCreate() {
  gameState.standaloneMode = !Zelbrook::Vtui::VtUserInterface::Instance();
  gameState.BeginAttempt();
  gameState.gameTransitioning.SetFor(*this);  // cleared when the start panel opens
  currentLevel_ = metagame::Api::GetLevel();
  ReportInformation("HOGGame | currentLevel: {}", currentLevel_);
  Localisation::init();
  // The canvas stays hidden until showPreGamePanel, when the picture and the play mode are ready.
  Self().Get<Canvas>()->SetShown(false);
  SubscribeToEvents();
}

void HOGGame::SubscribeToEvents() {
  tray->onInAnimationFinished.Subscribe(*this, &HOGGame::onGuessItemsIntroFinished);
  tray->onLevelComplete.Subscribe(*this, &HOGGame::showLevelComplete);
  // Items solved through the tray take the same path as taps, but as ClickSource::Booster they
  // still count while the keys power-up blocks the player's own taps.
  tray->onSolved.Subscribe(
      *this, [this](const HogSceneItemVO& item) { onSceneItemClicked(item, ClickSource::Booster); });
  director->hunt->onAllFound.Subscribe(*this, &HOGGame::showLevelComplete);
  taps->onQuickSolve.Subscribe(*this, &HOGGame::guessSceneItem);
  panels->onAdWatched.Subscribe(*this, &HOGGame::resetWrongClicks);
}

void HOGGame::OnStart() {
  Self().GetWorld().clock.scale = 1;
  tutorialState.zoomState = ZoomState::ENABLED;
  if (!gameState.standaloneMode) {
    music->init();
    audio->initSFX();
  }
  CloseCurtainThen([this] { onLoaderCurtainClosed(); });
}

void HOGGame::OnDestroy() {
  if (audio) audio->stopSFXLoop();
}

void HOGGame::CloseCurtainThen(std::function<void()> action) {
  // With the curtain already closed, the action runs at once, before this method returns.
  // Otherwise it waits for the end of the slide.
  if (curtain_->curtainClosed) return action();
  curtain_->SlideCurtainsIn(Guarded(*this, std::move(action)));
}

void HOGGame::onLoaderCurtainClosed() {
  ReportInformation("HOG Game | Onloader curtain closed");
  phase_ = Phase::Loading;
  RenovationGameApi::Metagame().RequestHide();
  audio->LoadAudioSourcesClips();
  // The new attempt is prepared before loadLevel, whose callback continues in onLevelAssetsLoaded.
  LevelPreparation::PrepareNewLevelAttempt();
  boosterPanel->SetUpBoosters();
  AssetsManager::Instance().loadLevel(*this,
                                      [this](const LevelConfigVO& level) { onLevelAssetsLoaded(level); });
}

void HOGGame::onLevelAssetsLoaded(const LevelConfigVO& levelConfig) {
  // Must come first, because restoring the points and ordering the items both read `context_`.
  context_ = PlayContext::Current();
  CarriedPoints::RestorePointsOfEarlierAttempts(context_, gameState);
  music->DownloadLevelTrack();
  // The picture has to be rendered before the items are ordered, because the order is made from
  // the items of the scene.
  PrepareLevelPicture();
  ChooseOrderOfItems();
  director->ConfigurePlayMode();
  const bool hasAmbientEffect = !levelConfig.sfx.empty();
  // getSFXRenderer may have created the effects already, and they must not be created twice.
  if (hasAmbientEffect && !ambience_) CreateAmbientVisualEffects();
  showPreGamePanel();
}

void HOGGame::PrepareLevelPicture() {
  scene->Render(*AssetsManager::Instance().scene);
  // Zooming stays off until PrepareForPlay.
  zoom->SetEnabled(false);
  for (const auto& item : scene->Items()) {
    item->onTapped.Subscribe(*this,
                             [this, item] { onSceneItemClicked(item->sceneItem(), ClickSource::Player); });
  }
}

// The later steps win over the earlier ones. Items of the previous level go to the end of the
// shuffled list, but a tutorial item is put first even if it was among them.
void HOGGame::ChooseOrderOfItems() {
  shuffledItems_ = scene->Items();
  Extensions::Shuffle(shuffledItems_);
  Shared<ItemsOfPreviousLevel>().MoveToEndOf(shuffledItems_);
  if (context_.IsOnMainLevelTrack()) lesson->PutTutorialItemsFirst(shuffledItems_);
}

void HOGGame::showPreGamePanel() {
  Self().Get<Canvas>()->SetShown(true);
  phase_ = Phase::StartPanel;
  panels->ShowStartPanel(MakeStartPanelCallbacks());
  gameState.gameTransitioning.ClearFor(*this);
}

StartPanelCallbacks HOGGame::MakeStartPanelCallbacks() {
  StartPanelCallbacks callbacks{
      .onClose = Guarded(*this, [this](StartAction action) { onPlayModePanelDismissed(action); }),
      .onIntroAnimFinished = [this] { curtain_->SlideDoorsOut(); },
      .onOutAnimStart = Guarded(*this, [this] { FadeToBlack(); }),
  };
  const bool canPlayerSelectMode = IsHardLevel();
  // On other levels the callback stays empty.
  if (canPlayerSelectMode)
    callbacks.onModeSelected = [this](PlayMode mode) { SetPlayMode(static_cast<int>(mode)); };
  return callbacks;
}

void HOGGame::FadeToBlack() {
  constexpr double kFadeSeconds = 0.4;
  blackFade->SetActive(true);
  FadeTo(*blackFade, 1, kFadeSeconds).From(0);
}

void HOGGame::SetPlayMode(int selectedMode) {
  AssetsManager& assets = AssetsManager::Instance();
  // The mode is stored in two places, which must agree. The clock and the director were set up for
  // the earlier mode, so both are configured again afterwards.
  assets.currentPlayMode = assets.currentLevelConfigVo.playMode = static_cast<PlayMode>(selectedMode);
  clock->InitNormalMode();
  director->ConfigurePlayMode();
}

void HOGGame::onPlayModePanelDismissed(StartAction action) {
  if (action == StartAction::HOME) return GO_HOME();
  // Any action other than HOME and PLAY is a programming error and fails loudly instead of
  // starting the level.
  if (action != StartAction::PLAY) throw std::out_of_range("action");
  // Stays set until StartAcceptingTaps or the explanation of the play mode clears it.
  gameState.gameTransitioning.SetFor(*this);
  music->PlayLevelMusic();
  initGuessPanel();
}

// A coin hunt has no items to present in the tray and goes straight to play. Otherwise the flow
// pauses here until the tray reports the end of its animation to onGuessItemsIntroFinished.
void HOGGame::initGuessPanel() {
  phase_ = Phase::TrayIntro;
  const bool isCoinHunt = director->huntModeOn();
  tray->ToggHuntModeInfo(isCoinHunt);
  if (isCoinHunt) return StartCoinHunt();

  // Must happen before the names are remembered, because it changes which items are at the front.
  if (gameState.playMode() == PlayMode::ANAGRAM) MoveItemsWithoutAnagramToEnd();
  // The next line gives the list away, so the names have to be read first.
  Shared<ItemsOfPreviousLevel>().RememberFirst(conf.Get(Conf::numOfItemsPerGame), shuffledItems_);
  tray->RenderGuessItems(std::move(shuffledItems_), context_.NumOfPlays());
}

void HOGGame::MoveItemsWithoutAnagramToEnd() {
  // Items whose translated name can be turned into an anagram come first, and the order within
  // both groups stays as it was.
  std::ranges::stable_partition(shuffledItems_, [](const auto& item) {
    return Extensions::CanBeAnagramised(Localisation::translate(item->sceneItem().name));
  });
}

void HOGGame::StartCoinHunt() {
  gameState.AllowPlay();
  PrepareForPlay();
  ShowLevelPlayModeIntro();
}

void HOGGame::onGuessItemsIntroFinished() {
  // PrepareForPlay changes the phase, so a repeated event does nothing.
  if (phase_ != Phase::TrayIntro) return;
  context_.ReportLevelStartToAnalytics();
  LevelPreparation::RefillBoostersAndEnergyOnDeveloperPC();
  PrepareForPlay();
  const auto startLevelClock = Guarded(*this, [this] { StartTimer(); });
  // If a tutorial starts, taps are accepted at once, but the clock waits until the lesson calls
  // `startLevelClock`. Off the main level track, no tutorial is tried.
  if (context_.IsOnMainLevelTrack() && lesson->TryStartTutorial(currentLevel_, startLevelClock))
    return StartAcceptingTaps();
  ShowLevelPlayModeIntro();
}

// Shared by the coin hunt and the normal flow. The time-out event is subscribed here, so the clock
// cannot end the level before this point.
void HOGGame::PrepareForPlay() {
  phase_ = Phase::ModeIntro;
  zoom->SetEnabled(true);
  SpamClickingOverlay::COUNTER() = 0;
  bonusBar->initialise();
  boosterPanel->InitialiseEnabledStatus();
  tray->totalAndFoundCounter->AssignTotalAndFound();
  OnStarted().Raise();
  clock->TimeOutEvent.Subscribe(*this, &HOGGame::onTimeOut);
}

// Explains the play mode if it is played for the first time, and then starts play. NORMAL needs no
// explanation.
void HOGGame::ShowLevelPlayModeIntro() {
  const auto begin = Guarded(*this, [this] {
    // Has to come before StartTimer, which returns unless the level is in play.
    StartAcceptingTaps();
    StartTimer();
  });
  const std::string key = EnumText(origPlayMode());
  if (origPlayMode() == PlayMode::NORMAL || Preferences::Has(key)) return begin();
  // Saved before the panel opens, so the explanation counts as seen even if the player leaves
  // while it is shown.
  Preferences::SetInt(key, 1);
  gameState.gameTransitioning.ClearFor(*this);
  panels->ShowPlayModeIntro(origPlayMode(), begin);
}

void HOGGame::StartAcceptingTaps() {
  // The callback of a panel may arrive after the player has left. Without this check it would set
  // the phase back from Leaving to Playing.
  if (phase_ != Phase::ModeIntro) return;
  phase_ = Phase::Playing;
  gameState.gameTransitioning.ClearFor(*this);
  gameState.AllowPlay();
}

void HOGGame::StartTimer() {
  if (!IsInPlay()) return;
  clock->StartTimer();
  director->StartPlayModeTimers();
}

void HOGGame::onSceneItemClicked(const HogSceneItemVO& sceneItem, ClickSource source) {
  const bool isBoosterFindingItems = boosters->keysPowerUpActive();
  const bool mustIgnoreTap = source == ClickSource::Player && isBoosterFindingItems;
  if (!IsInPlay() || !gameState.playingIsEnabled() || mustIgnoreTap) return;
  const int rewardFactor = gameState.doubleRewardsActive() ? 2 : 1;
  // With an increment of 100, a multiplier of 3 and double rewards, an item is worth 100 * 3 * 2 =
  // 600 points.
  const int points = scoreIncrement() * bonusBar->scoreMultiplier() * rewardFactor;
  const bool wasAskedForInTray = tray->determineCorrectGuess(sceneItem, points);
  // The bonus bar reacts even if the tray did not ask for this item, but points and progress need
  // a match in the tray.
  bonusBar->onSceneItemFound();
  if (wasAskedForInTray) CountFoundItem(sceneItem.name, points);
}

void HOGGame::CountFoundItem(const std::string& itemName, int points) {
  ++search.found;
  MustHold(search.found <= search.total);
  if (context_.IsOnMainLevelTrack()) lesson->OnItemFound(itemName);
  gameState.AddPoints(points);
  // Needs the count from above, so that a change of mode is decided with this item included.
  director->checkModesUpdates(search.FractionOfItemsFound());
}

void HOGGame::resetWrongClicks() {
  taps->tapRules.ResetWrongTaps();
  clock->resetPenalty();
}

void HOGGame::onTimeOut() {
  // Happens even if the time-out is ignored below.
  director->CancelSwitchingMode();
  // If the last item was found just before time ran out, the level counts as complete and not as
  // failed.
  const bool areAllItemsFound = search.found >= search.total;
  if (IsInPlay() && !areAllItemsFound) StopPlayAfterTimeOut();
}

void HOGGame::StopPlayAfterTimeOut() {
  phase_ = Phase::TimedOut;
  lesson->EndTutorial();
  gameState.StopPlay();
  clock->resetPenalty();
  // With no extension used so far, the player is offered more time and the power-up is not stopped
  // here. With any other count, the level fails at once.
  const bool hasUsedTimeExtension = gameState.timeExtensionNum() != 0;
  if (!hasUsedTimeExtension) return OfferMoreTime();
  boosters->StopPowerUp();
  ShowLevelFailed();
}

void HOGGame::OfferMoreTime() {
  panels->ShowTimeOutGameOver(Guarded(*this, [this](TimeOutAction action) { onTimeOutPopUpClosed(action); }));
  context_.ReportTimeOutToAnalytics(search.FractionOfItemsFound(), wrongClicksCount());
}

void HOGGame::onTimeOutPopUpClosed(TimeOutAction action) {
  // The answer matters only while the level is still timed out, for example not after the player
  // has left.
  if (!isTimeOut()) return;
  if (action != TimeOutAction::RESUME) return ShowLevelFailed();
  phase_ = Phase::Playing;
  gameState.AllowPlay();
  // Recorded so that StopPlayAfterTimeOut can tell the next time-out from the first.
  gameState.AddTimeExtension();
  clock->restartTimer();
}

void HOGGame::ShowLevelFailed() {
  gameState.ForfeitPoints();
  panels->ShowLevelFailed(Guarded(*this, [this] { GoHomeBehindTransition(); }),
                          Guarded(*this, [this] { reloadGameScene(); }));
}

void HOGGame::showLevelComplete() {
  ReportInformation("HOG GAME | showLevelComplete {} / {}", search.found, search.total);
  // The tray and the hunt both report completion here. EndPlay changes the phase, so a second
  // report cannot open the panel again.
  if (!IsInPlay() || search.found != search.total) return;
  // Stops the play mode timers before the time is measured.
  EndPlay();
  MeasureCompletionTime();
  panels->showLevelCompletePanel(
      wrongClicksCount(), timeCompletionRatio,
      Guarded(*this, [this](LevelCompleteAction action) { afterLevelIsComplete(action); }));
  bonusBar->ResetAudioCues();
}

void HOGGame::EndPlay() {
  phase_ = Phase::Ended;
  lesson->EndTutorial();
  gameState.EndItemSearch();
  director->StopPlayModeTimers();
}

void HOGGame::MeasureCompletionTime() {
  completedInSeconds = gameState.seconds();
  const float usedFractionOfExpectedTime = clock->geTimeCompletionRatio();
  timeCompletionRatio = RoundedToTwoDecimals(usedFractionOfExpectedTime);
}

void HOGGame::afterLevelIsComplete(LevelCompleteAction chosenByPlayer) {
  using enum LevelCompleteAction;
  // PLAY_COMPLETE and PLAY_IN_PROGRESS both load the next level, but only the first gives up the
  // points.
  if (chosenByPlayer == PLAY_COMPLETE) gameState.ForfeitPoints();
  if (chosenByPlayer == PLAY_COMPLETE || chosenByPlayer == PLAY_IN_PROGRESS) loadNextLevel();
  if (IsGoingHome(chosenByPlayer)) GO_HOME();
}

void HOGGame::GO_HOME() {
  // Sets the phase and tests its old value in one step. loadNextLevel does the same, so whichever
  // is called first wins and later calls to either do nothing.
  if (std::exchange(phase_, Phase::Leaving) == Phase::Leaving) return;
  gameState.StopPlay();
  music->FadeOutAndStop();
  PlayContext::LeaveChallengeOrQuest();
  lesson->EndTutorial();
  OnQuit().Raise();
  // The callback captures nothing from this object, so it does not depend on the level still
  // existing. The overlay can be null, because GO_HOME is also reached without
  // GoHomeBehindTransition.
  RenovationGameApi::Metagame().ReturnToMetagame([] {
    if (auto* overlay = MetagameTransitionOverlay::Instance()) overlay->AnimateOut();
  });
}

void HOGGame::GoHomeBehindTransition() {
  gameState.showingPopUp.SetFor(*this);
  MetagameTransitionOverlay::Instance()->AnimateIn(Guarded(*this, [this] { GO_HOME(); }));
}

void HOGGame::loadNextLevel() {
  if (std::exchange(phase_, Phase::Leaving) == Phase::Leaving) return;
  gameState.StopPlay();
  // The scene is loaded only behind the closed curtain, which hides the change.
  CloseCurtainThen([] { World::Current().LoadScene(Consts::HOG_GAME_SCENE); });
}

void HOGGame::guessSceneItem() {
  ReportInformation("guessSceneItem called");
  // The index moves on only after a successful guess.
  if (tray->guessSceneItem()) ++tray->autoGuessetItemIdx;
  ReportInformation("autoGuessetItemIdx {} | {}", tray->autoGuessetItemIdx, tray->itemsLeft2Guess());
}

void HOGGame::showKeysPowerup() {
  boosters->showPowerUp(PowerUpType::KEYS);
}

void HOGGame::showLevelCompletePanel() {
  // Relies on the order of the Phase values: Ended and whatever follows it mean that play is over.
  if (phase_ >= Phase::Ended) return;
  // The phase and the count are forced to the values that showLevelComplete checks, so this works
  // from earlier phases too, such as the start panel.
  phase_ = Phase::Playing;
  search.found = search.total;
  gameState.SetPointsOfEarlierAttempts(60000);
  gameState.ForfeitPoints();
  // Added after ForfeitPoints, which would otherwise take these points away again.
  gameState.AddPoints(12800);
  showLevelComplete();
}

}  // namespace HiddenObject
