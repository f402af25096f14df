#include "hidden-object/level/boosters/Boosters.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/rules/BoosterDuration.h"
#include "hidden-object/level/scene/PlayModeDirector.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kTimeBoosterSeconds = 30;
constexpr double kZoomOutSeconds = 1;

}  // namespace

bool Boosters::HasUseFor(PowerUpType type) const {
  if (type == PowerUpType::HINT) return !director->ItemsToFind().empty();
  return type != PowerUpType::TIME || clock->HasLimit();
}

bool Boosters::showPowerUp(PowerUpType type) {
  if (Shared<GameSO>().powerupActive) return false;
  switch (type) {
    case PowerUpType::HINT:
      director->tray->showItemHint(director->ItemsToFind());
      break;
    case PowerUpType::KEYS:
      director->huntModeOn() ? director->hunt->showKeysPowerup() : director->tray->showKeysPowerUp();
      break;
    case PowerUpType::TIME:
      clock->GiveBack(kTimeBoosterSeconds);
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
  if (scene->zoom->IsZoomed()) scene->zoom->zoomInOnDoubleTap();
  return true;
}

void Boosters::StopPowerUp() {
  if (IsWaiting()) {
    delayedPowerUpCall_.Kill();
    Shared<GameSO>().powerupActive.Release(*this);
  }
  if (powerUp_) powerUp_->stop();
  GuessItemsPanel& tray = *director->tray;
  tray.StopHint();
  tray.StopKeysPowerUp();
  director->hunt->StopKeysPowerup();
  Stopped.Raise();
}

void Boosters::StartOnScene(PowerUpType type, const std::string& effect) {
  Shared<GameSO>().powerupActive.Take(*this);
  if (!scene->zoom->IsZoomed()) return CreateEffect(type, effect);
  delayedPowerUpCall_ = AfterRealTime(kZoomOutSeconds, [this, type, effect] {
    if (type != PowerUpType::FLASHLIGHT) Shared<TutorialSO>().zoomState = ZoomState::DISABLED;
    CreateEffect(type, effect);
  });
}

void Boosters::CreateEffect(PowerUpType type, const std::string& effect) {
  powerUp_ = Template::Load("hidden-object/level/boosters/" + effect)->Copy(*scene->effects).Get<IPowerUp>();
  powerUp_->onPowerUpFinished.Subscribe(*this, &Boosters::onPowerUpFinished);
  powerUp_->Start(
      *scene, [this] { return director->ItemsToFind(); },
      BoosterDuration(type, ConfApi::Instance(), Shared<TutorialSO>().tutLevel));
}

void Boosters::onPowerUpFinished() {
  const bool night = director->origPlayMode() == PlayMode::NIGHT;
  Shared<TutorialSO>().zoomState = night ? ZoomState::PAN_DISABLED : ZoomState::ENABLED;
  Shared<GameSO>().powerupActive.Release(*this);
}

}  // namespace HiddenObject
