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

constexpr double kFlipAfterFind = 1.5;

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
  if (huntModeOn()) hunt->DestroyAll();
  const PlayMode mode = ChooseMode();
  schedule_ = ModeSchedule(mode);
  scoreIncrement_ = conf.Get(PointsKey(mode));
  game.ShowMode(schedule_.FirstShown());
  search.found = 0;

  scene->SetNight(mode == PlayMode::NIGHT);
  lessonState.zoomState = mode == PlayMode::NIGHT ? ZoomState::PAN_DISABLED : ZoomState::ENABLED;
  if (mode == PlayMode::RACE) clock->InitRaceMode();
  if (huntModeOn()) hunt->addHuntItems(scoreIncrement_);
}

Findables PlayModeDirector::ItemsToFind() const {
  if (huntModeOn()) return hunt->huntItems();
  const auto items = tray->getCurrentItems();
  return {items.begin(), items.end()};
}

void PlayModeDirector::StartTimers() {
  if (std::exchange(timersStarted_, true)) return;
  if (schedule_.AwaitsFlip()) {
    const int flipAfterSec =
        ModeSchedule::FlipSecond(conf.Get(Conf::minutesPerLevel_MIRROR), conf.Get(Conf::flipAfterSeconds));
    flipWatch_ = Every(1, [=, this] {
      if (game.seconds() >= flipAfterSec) applyFlip();
    });
  }
  if (schedule_.AwaitsSwitch()) {
    const double period = ModeSchedule::SwitchPeriod(conf.Get(Conf::minutesPerLevel_SWITCH));
    switchTimer_ = Every(1, [=, this, left = period]() mutable {
      if (game.IsHeldStill() || --left > 0) return;
      left += period;
      applySwitchMode();
    });
  }
}

void PlayModeDirector::StopTimers() {
  flipWatch_.Kill();
  switchTimer_.Kill();
}

void PlayModeDirector::checkModesUpdates(float foundShare) {
  if (schedule_.FlipIsDue(foundShare)) AfterRealTime(kFlipAfterFind, [this] { applyFlip(); });
  while (schedule_.SwitchIsDue(foundShare)) {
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
  flipWatch_.Kill();
  const auto flip = schedule_.TakeFlip();
  if (!flip) return;
  WhiteFlashFullScreen(true);
  scene->flipScene(*flip);
  tray->switchMode(origPlayMode());
}

void PlayModeDirector::applySwitchMode() {
  const auto mode = schedule_.TakeSwitch();
  if (!schedule_.AwaitsSwitch()) CancelSwitchingMode();
  if (!mode) return;
  WhiteFlashFullScreen(true);
  tray->switchMode(*mode);
}

}  // namespace HiddenObject
