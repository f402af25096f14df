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
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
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
#include "hidden-object/level/lessons/LevelLesson.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/level/rules/CarriedPoints.h"
#include "hidden-object/level/scene/PlayModeDirector.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneTaps.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

struct LevelEvents {
  Event<> started, quit;
};

GameSO& State() {
  return Shared<GameSO>();
}
TotalAndFoundSO& Progress() {
  return Shared<TotalAndFoundSO>();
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
  return taps->judge.wrongClicksCount();
}

Findables HOGGame::ItemsToFind() const {
  return director->ItemsToFind();
}

sfx::SFXRenderer& HOGGame::getSFXRenderer() {
  if (!sfxRenderer_) sfxRenderer_ = sfx::SFXRenderer::CreateOver(*scene->effects);
  return *sfxRenderer_;
}

void HOGGame::OnCreate() {
  State().standaloneMode = !Zelbrook::Vtui::VtUserInterface::Instance();
  State().BeginTry();
  currentLevel_ = metagame::Api::GetLevel();
  ReportInformation("HOGGame | currentLevel: {}", currentLevel_);
  Localisation::init();
  Self().Get<Canvas>()->SetShown(false);
  ListenToParts();
}

void HOGGame::ListenToParts() {
  tray->onInAnimationFinished.Subscribe(*this, &HOGGame::onGuessItemsIntroFinished);
  tray->onLevelComplete.Subscribe(*this, &HOGGame::showLevelComplete);
  tray->onSolved.Subscribe(*this, [this](const HogSceneItemVO& item) { onSceneItemClicked(item, true); });
  director->hunt->onAllFound.Subscribe(*this, &HOGGame::showLevelComplete);
  taps->onQuickSolve.Subscribe(*this, &HOGGame::guessSceneItem);
  panels->onAdWatched.Subscribe(*this, &HOGGame::resetWrongClicks);
}

void HOGGame::OnStart() {
  Self().GetWorld().clock.scale = 1;
  Shared<TutorialSO>().zoomState = ZoomState::ENABLED;
  if (!State().standaloneMode) {
    MusicPlayer::Instance()->init();
    AudioManager::Instance()->initSFX();
  }
  BehindCurtain([this] { onLoaderCurtainClosed(); });
}

void HOGGame::OnDestroy() {
  if (auto* audio = AudioManager::Instance()) audio->stopSFXLoop();
}

void HOGGame::BehindCurtain(std::function<void()> then) {
  if (Loader::Instance()->curtainClosed) return then();
  Loader::Instance()->SlideCurtainsIn(Guarded(*this, std::move(then)));
}

void HOGGame::onLoaderCurtainClosed() {
  ReportInformation("HOG Game | Onloader curtain closed");
  phase_ = Phase::Loading;
  RenovationGameApi::Metagame().RequestHide();
  AudioManager::Instance()->LoadAudioSourcesClips();
  LevelPreparation::BeginTry();
  boosterPanel->SetUpBoosters();
  AssetsManager::Instance().loadLevel(*this,
                                      [this](const LevelConfigVO& level) { onLevelAssetsLoaded(level); });
}

void HOGGame::onLevelAssetsLoaded(const LevelConfigVO& levelConfig) {
  context_ = PlayContext::Current();
  CarriedPoints::Restore(context_);
  MusicPlayer::Instance()->DownloadLevelTrack();
  scene->Render(*AssetsManager::Instance().scene);
  zoom->SetEnabled(false);
  shuffledItems_ = scene->Items();
  for (const auto& item : shuffledItems_) {
    item->onTapped.Subscribe(*this, [this, item] { onSceneItemClicked(item->sceneItem(), false); });
  }
  Extensions::Shuffle(shuffledItems_);
  if (context_.IsMainTrack()) lesson->Prepare(shuffledItems_);
  director->ConfigurePlayMode();
  if (!levelConfig.sfx.empty()) getSFXRenderer();
  Self().Get<Canvas>()->SetShown(true);
  showPreGamePanel();
}

void HOGGame::showPreGamePanel() {
  phase_ = Phase::StartPanel;
  StartPanelCalls calls{
      .onClose = Guarded(*this, [this](StartAction action) { onPlayModePanelDismissed(action); }),
      .onIntroAnimFinished = [] { Loader::Instance()->SlideDoorsOut(); },
      .onOutAnimStart = Guarded(*this,
                                [this] {
                                  blackFade->SetActive(true);
                                  FadeTo(*blackFade, 1, 0.4).From(0);
                                }),
  };
  if (IsHardLevel()) calls.onModeSelected = [this](PlayMode mode) { SetPlayMode(static_cast<int>(mode)); };
  panels->ShowPlayModePanel(std::move(calls));
}

void HOGGame::SetPlayMode(int selectedMode) {
  AssetsManager& assets = AssetsManager::Instance();
  assets.currentPlayMode = assets.currentLevelConfigVo.playMode = static_cast<PlayMode>(selectedMode);
  clock->InitNormalMode();
  director->ConfigurePlayMode();
}

void HOGGame::onPlayModePanelDismissed(StartAction action) {
  if (action == StartAction::HOME) return GO_HOME();
  if (action != StartAction::PLAY) throw std::out_of_range("action");
  State().gameTransitioning.Take(*this);
  MusicPlayer::Instance()->PlayLevelMusic();
  initGuessPanel();
}

void HOGGame::initGuessPanel() {
  phase_ = Phase::TrayIntro;
  tray->ToggHuntModeInfo(director->huntModeOn());
  if (!director->huntModeOn())
    return tray->RenderGuessItems(std::move(shuffledItems_), context_.NumOfPlays());
  State().AllowPlay();
  Announce();
  ShowLevelPlayModeIntro();
}

void HOGGame::onGuessItemsIntroFinished() {
  if (phase_ != Phase::TrayIntro) return;
  context_.ReportStart();
  LevelPreparation::RefillOnDevelopersDesk();
  Announce();
  const auto startClock = Guarded(*this, [this] { StartTimer(); });
  if (context_.IsMainTrack() && lesson->Teach(currentLevel_, startClock)) return AllowPlay();
  ShowLevelPlayModeIntro();
}

void HOGGame::Announce() {
  phase_ = Phase::Lesson;
  zoom->SetEnabled(true);
  SpamClickingOverlay::COUNTER() = 0;
  bonusBar->initialise();
  boosterPanel->InitialiseEnabledStatus();
  tray->totalAndFoundCounter->AssignTotalAndFound();
  OnStarted().Raise();
  clock->TimeOutEvent.Subscribe(*this, &HOGGame::onTimeOut);
}

// Each mode but the plain one is introduced once.
void HOGGame::ShowLevelPlayModeIntro() {
  const auto begin = Guarded(*this, [this] {
    AllowPlay();
    StartTimer();
  });
  const std::string key = EnumText(origPlayMode());
  if (origPlayMode() == PlayMode::NORMAL || Preferences::Has(key)) return begin();
  Preferences::SetInt(key, 1);
  State().gameTransitioning.Release(*this);
  panels->ShowPlayModeIntro(origPlayMode(), begin);
}

void HOGGame::AllowPlay() {
  if (phase_ != Phase::Lesson) return;
  phase_ = Phase::Playing;
  State().gameTransitioning.Release(*this);
  State().AllowPlay();
}

void HOGGame::StartTimer() {
  if (!IsInPlay()) return;
  clock->StartTimer();
  director->StartTimers();
}

void HOGGame::onSceneItemClicked(const HogSceneItemVO& sceneItem, bool viaKeys) {
  if (!IsInPlay() || !State().playingIsEnabled() || (tray->keysPowerUpActive() && !viaKeys)) return;
  const int points = scoreIncrement() * bonusBar->scoreMultiplier() * (State().doubleRewardsActive() ? 2 : 1);
  const bool objFound = tray->determineCorrectGuess(sceneItem, points);
  if (objFound) ++Progress().found;
  MustHold(Progress().found <= Progress().total);
  bonusBar->onSceneItemFound();
  if (!objFound) return;
  if (context_.IsMainTrack()) lesson->OnItemFound(sceneItem.name);
  State().AddPoints(points);
  director->checkModesUpdates(Progress().FoundShare());
}

void HOGGame::resetWrongClicks() {
  taps->judge.Forgive();
  clock->resetPenalty();
}

void HOGGame::onTimeOut() {
  director->CancelSwitchingMode();
  if (!IsInPlay() || Progress().found >= Progress().total) return;
  phase_ = Phase::TimedOut;
  lesson->End();
  State().StopPlay();
  clock->resetPenalty();
  if (State().timeExtensionNum() != 0) {
    CarriedPoints::Drop(context_);
    State().ForfeitPoints();
    boosters->StopPowerUp();
    return ShowLevelFailed();
  }
  panels->ShowTimeOutGameOver(Guarded(*this, [this](TimeOutAction action) { onTimeOutPopUpClosed(action); }));
  context_.ReportTimeOut(Progress().FoundShare(), wrongClicksCount());
}

void HOGGame::onTimeOutPopUpClosed(TimeOutAction action) {
  if (!isTimeOut()) return;
  if (action == TimeOutAction::RESUME) {
    phase_ = Phase::Playing;
    State().AllowPlay();
    State().ExtendTime();
    clock->restartTimer();
  } else {
    State().ForfeitPoints();
    ShowLevelFailed();
  }
}

void HOGGame::ShowLevelFailed() {
  panels->ShowLevelFailed(Guarded(*this, [this] { GoHomeCovered(); }),
                          Guarded(*this, [this] { reloadGameScene(); }));
}

void HOGGame::showLevelComplete() {
  ReportInformation("HOG GAME | showLevelComplete {} / {}", Progress().found, Progress().total);
  if (!IsInPlay() || Progress().found != Progress().total) return;
  phase_ = Phase::Ended;
  lesson->End();
  State().EndSearch();
  director->StopTimers();
  completedInSeconds = State().seconds();
  timeCompletionRatio = static_cast<float>(RoundToInt(clock->geTimeCompletionRatio() * 100)) * 0.01f;
  panels->showLevelCompletePanel(
      wrongClicksCount(), timeCompletionRatio,
      Guarded(*this, [this](LevelCompleteAction action) { afterLevelIsComplete(action); }));
  bonusBar->ResetAudioCues();
}

void HOGGame::afterLevelIsComplete(LevelCompleteAction action) {
  using enum LevelCompleteAction;
  if (action == PLAY_COMPLETE) State().ForfeitPoints();
  if (action == PLAY_COMPLETE || action == PLAY_IN_PROGRESS) loadNextLevel();
  if (action == HOME_COMPLETE || action == HOME_IN_PROGRESS) GO_HOME();
}

void HOGGame::GO_HOME() {
  if (std::exchange(phase_, Phase::Leaving) == Phase::Leaving) return;
  State().StopPlay();
  MusicPlayer::Instance()->FadeOutAndStop();
  PlayContext::ReturnToMainTrack();
  lesson->End();
  OnQuit().Raise();
  RenovationGameApi::Metagame().ReturnToMetagame([] {
    if (auto* overlay = MetagameTransitionOverlay::Instance()) overlay->AnimateOut();
  });
}

void HOGGame::GoHomeCovered() {
  State().showingPopUp.Take(*this);
  MetagameTransitionOverlay::Instance()->AnimateIn(Guarded(*this, [this] { GO_HOME(); }));
}

void HOGGame::loadNextLevel() {
  if (std::exchange(phase_, Phase::Leaving) == Phase::Leaving) return;
  State().StopPlay();
  BehindCurtain([] { World::Current().LoadScene(Consts::HOG_GAME_SCENE); });
}

void HOGGame::guessSceneItem() {
  ReportInformation("guessSceneItem called");
  tray->guessSceneItem();
}

void HOGGame::showLevelCompletePanel() {
  if (phase_ >= Phase::Ended) return;
  phase_ = Phase::Playing;
  Progress().found = Progress().total;
  State().CarryPoints(60000);
  State().ForfeitPoints();
  State().AddPoints(12800);
  showLevelComplete();
}

}  // namespace HiddenObject
