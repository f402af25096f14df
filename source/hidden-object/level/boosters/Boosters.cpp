#include "hidden-object/level/boosters/Boosters.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/rules/BoosterDuration.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kTimeBoosterSeconds = 30;
constexpr double kZoomOutSeconds = 1;

}  // namespace

bool Boosters::showPowerUp(PowerUpType type) {
  if (Shared<GameSO>().powerupActive) return false;
  HOGGame& level = *HOGGame::Instance();
  switch (type) {
    case PowerUpType::HINT:
      level.tray->showItemHint();
      break;
    case PowerUpType::KEYS:
      Shared<GameSO>().playMode() == PlayMode::HUNT ? HuntItems::Instance()->showKeysPowerup()
                                                    : level.tray->showKeysPowerUp();
      break;
    case PowerUpType::TIME:
      TimeDisplay::Instance()->GiveBack(kTimeBoosterSeconds);
      AudioManager::Instance()->playPowerSFX(AudioManager::PW_SFX::TIME);
      break;
    case PowerUpType::SCANNER:
      StartOnScene(type, "scanner");
      break;
    case PowerUpType::PINBALL:
      StartOnScene(type, "pinball");
      break;
    case PowerUpType::XRAY:
      StartOnScene(type, "x-ray");
      break;
    case PowerUpType::FLASHLIGHT:
      StartOnScene(type, "flashlight");
      break;
    default:
      return false;
  }
  if (level.zoom->IsZoomed()) level.zoom->zoomInOnDoubleTap();
  return true;
}

void Boosters::StopPowerUp() {
  if (IsWaiting()) {
    delayedPowerUpCall_.Kill();
    Shared<GameSO>().powerupActive.Release(*this);
  }
  if (powerUp_) powerUp_->stop();
  GuessItemsPanel& tray = *HOGGame::Instance()->tray;
  tray.StopHint();
  tray.StopKeysPowerUp();
  HuntItems::Instance()->StopKeysPowerup();
  Stopped.Raise();
}

void Boosters::StartOnScene(PowerUpType type, const std::string& effect) {
  Shared<GameSO>().powerupActive.Take(*this);
  if (!HOGGame::Instance()->zoom->IsZoomed()) return CreateEffect(type, effect);
  delayedPowerUpCall_ = AfterRealTime(kZoomOutSeconds, [this, type, effect] {
    if (type != PowerUpType::FLASHLIGHT) Shared<TutorialSO>().zoomState = ZoomState::DISABLED;
    CreateEffect(type, effect);
  });
}

void Boosters::CreateEffect(PowerUpType type, const std::string& effect) {
  SceneView& scene = *HOGGame::Instance()->scene;
  powerUp_ = Template::Load("hidden-object/level/boosters/" + effect)->Copy(*scene.effects).Get<IPowerUp>();
  powerUp_->onPowerUpFinished.Subscribe(*this, &Boosters::onPowerUpFinished);
  powerUp_->Start(scene, BoosterDuration(type, ConfApi::Instance(), Shared<TutorialSO>().tutLevel));
}

void Boosters::onPowerUpFinished() {
  const bool night = HOGGame::Instance()->origPlayMode() == PlayMode::NIGHT;
  Shared<TutorialSO>().zoomState = night ? ZoomState::PAN_DISABLED : ZoomState::ENABLED;
  Shared<GameSO>().powerupActive.Release(*this);
}

}  // namespace HiddenObject
