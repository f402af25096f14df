/*
 * Sets a level up for its play mode and carries out the changes that the schedule plans during
 * play. ConfigurePlayMode() comes first, because everything else reads the schedule that it
 * creates. Later changes have two triggers, the timers and the fraction of items found, and both
 * end in applyFlip() or applySwitchMode(), which ask the schedule what to do.
 */
#include "hidden-object/level/scene/PlayModeDirector.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/kit/WhiteFlashFullScreen.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kSecondsFromFindToFlip = 1.5;

// Returns the play mode of the level. If a developer has set another mode, that one is used once.
PlayMode ChooseMode() {
  AssetsManager& assets = AssetsManager::Instance();
  if (IsPlayable(assets.forcedPlayMode)) {
    assets.currentPlayMode = std::exchange(assets.forcedPlayMode, PlayMode::DEFAULT);
  }
  return IsPlayable(assets.currentPlayMode) ? assets.currentPlayMode : PlayMode::NORMAL;
}

const ConfKey<int>& PointsKey(PlayMode mode) {
  if (mode == PlayMode::TEXT) return Conf::textScoreIncrement;
  return mode == PlayMode::SHADOW ? Conf::shadowScoreIncrement : Conf::normalScoreIncrement;
}

}  // namespace

void PlayModeDirector::ConfigurePlayMode() {
  // Read this before schedule_ is replaced, because huntModeOn() asks the schedule. Otherwise, the
  // coins of the earlier mode would stay.
  const bool wasCoinHunt = huntModeOn();
  if (wasCoinHunt) hunt->DestroyAll();
  const PlayMode newMode = ChooseMode();
  schedule_ = PlayModeSchedule(newMode);
  scoreIncrement_ = conf.Get(PointsKey(newMode));
  gameState.SetPlayMode(schedule_.InitialDisplayModeOfItemTray());
  search.found = 0;
  PrepareLevelFor(newMode);
}

void PlayModeDirector::PrepareLevelFor(PlayMode newMode) {
  const bool isNight = newMode == PlayMode::NIGHT;
  scene->SetNight(isNight);
  // At night, one finger moves the light, so it must not drag the picture too.
  tutorialState.zoomState = isNight ? ZoomState::PAN_DISABLED : ZoomState::ENABLED;
  if (newMode == PlayMode::RACE) clock->InitRaceMode();
  const int pointsPerCoin = scoreIncrement_;
  if (newMode == PlayMode::HUNT) hunt->addHuntItems(pointsPerCoin);
}

Findables PlayModeDirector::ItemsToFind() const {
  if (huntModeOn()) return hunt->huntItems();
  const auto items = tray->getCurrentItems();
  return {items.begin(), items.end()};
}

void PlayModeDirector::StartPlayModeTimers() {
  // The flag stays set, so a second call has no effect, even after StopPlayModeTimers().
  if (timersStarted_) return;
  timersStarted_ = true;
  if (schedule_.WillFlipLevelPicture()) StartPictureFlipTimer();
  if (schedule_.HasNextMode()) StartModeSwitchTimer();
}

void PlayModeDirector::StartPictureFlipTimer() {
  const int secondOfFlip = PlayModeSchedule::ElapsedSecondsWhenLevelPictureFlips(
      conf.Get(Conf::minutesPerLevel_MIRROR), conf.Get(Conf::flipAfterSeconds));
  flipTimer_ = Every(1, [=, this] {
    if (gameState.seconds() >= secondOfFlip) applyFlip();
  });
}

void PlayModeDirector::StartModeSwitchTimer() {
  const double secondsBetweenSwitches =
      PlayModeSchedule::SecondsUntilNextTrayMode(conf.Get(Conf::minutesPerLevel_SWITCH));
  switchTimer_ = Every(1, [=, this, secondsLeft = secondsBetweenSwitches]() mutable {
    if (gameState.IsLevelPaused()) return;
    --secondsLeft;
    if (secondsLeft > 0) return;
    // Adding the interval instead of resetting it keeps the average exact. With 2.5 seconds, the
    // first switch comes after 3 ticks, when -0.5 is left; the next count starts at 2.0 and takes
    // 2 ticks.
    secondsLeft += secondsBetweenSwitches;
    applySwitchMode();
  });
}

void PlayModeDirector::StopPlayModeTimers() {
  flipTimer_.Kill();
  switchTimer_.Kill();
}

void PlayModeDirector::checkModesUpdates(float fractionOfItemsFound) {
  if (schedule_.ShouldFlipLevelPictureNow(fractionOfItemsFound))
    AfterRealTime(kSecondsFromFindToFlip, [this] { applyFlip(); });
  while (schedule_.IsNextModeDue(fractionOfItemsFound)) {
    // From here on, the number of items found sets the pace, and the countdown must not add a
    // switch of its own.
    switchTimer_.Kill();
    applySwitchMode();
  }
}

void PlayModeDirector::CancelSwitchingMode() {
  if (origPlayMode() != PlayMode::SWITCH) return;
  ReportInformation("Canceling more switch");
  switchTimer_.Kill();
}

void PlayModeDirector::applyFlip() {
  flipTimer_.Kill();
  // The timer and the delayed call from checkModesUpdates() can both get here. The schedule hands
  // out the flip once, so the later call does nothing.
  const auto flip = schedule_.PopPendingLevelPictureFlip();
  if (!flip) return;
  WhiteFlashFullScreen(true);
  scene->flipScene(*flip);
  tray->switchMode(origPlayMode());
}

void PlayModeDirector::applySwitchMode() {
  const auto mode = schedule_.SwitchToNextMode();
  // The last mode has already been taken from the schedule, so it is still shown below after the
  // timer has ended.
  if (!schedule_.HasNextMode()) CancelSwitchingMode();
  if (!mode) return;
  WhiteFlashFullScreen(true);
  tray->switchMode(*mode);
}

}  // namespace HiddenObject
