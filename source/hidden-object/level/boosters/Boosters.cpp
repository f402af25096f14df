#include "hidden-object/level/boosters/Boosters.h"

#include "engine/scene/Template.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/rules/BoosterDuration.h"
#include "hidden-object/level/scene/PlayModeDirector.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kSecondsOfExtraTime = 30, kCoinsFoundByKeys = 3;
constexpr double kZoomOutSeconds = 1;

}  // namespace

bool Boosters::IsUseful(PowerUpType type) const {
  if (type == PowerUpType::HINT) return !director->ItemsToFind().empty();
  return type != PowerUpType::TIME || clock->HasTimeLimit();
}

bool Boosters::showPowerUp(PowerUpType boosterToStart) {
  if (gameState.powerupActive) return false;
  switch (boosterToStart) {
    case PowerUpType::HINT:
      director->tray->showItemHint(director->ItemsToFind());
      break;
    case PowerUpType::KEYS:
      StartKeysBooster();
      break;
    case PowerUpType::TIME:
      clock->SubtractFromElapsedTime(kSecondsOfExtraTime);
      audio->playPowerSFX(AudioManager::PW_SFX::TIME);
      break;
    case PowerUpType::SCANNER:
      StartWhenZoomedOut(boosterToStart, "scanner");
      break;
    case PowerUpType::PINBALL:
      StartWhenZoomedOut(boosterToStart, "pinball");
      break;
    case PowerUpType::XRAY:
      StartWhenZoomedOut(boosterToStart, "x-ray");
      break;
    case PowerUpType::FLASHLIGHT:
      StartWhenZoomedOut(boosterToStart, "flashlight");
      break;
    default:
      return false;
  }
  ZoomOutOfLevelPicture();
  return true;
}

void Boosters::ZoomOutOfLevelPicture() {
  if (scene->zoom->IsZoomed()) scene->zoom->zoomInOnDoubleTap();  // despite its name, this zooms out
}

void Boosters::StopPowerUp() {
  delayedPowerUpCall_.Kill();
  findingItemsForPlayer_.Stop();
  gameState.powerupActive.ClearFor(*this);
  if (powerUp_) powerUp_->stop();
  director->tray->StopHint();
  Stopped.Raise();
}

void Boosters::StartKeysBooster() {
  const bool isCoinHunt = director->huntModeOn();
  const int numberOfItems = isCoinHunt ? kCoinsFoundByKeys : conf.Get(Conf::numOfKeysItems);
  const double secondsBetweenItems = isCoinHunt ? Hunt::kFoundDuration : conf.Get(Conf::keysInterval);
  findingItemsForPlayer_ = StartRoutine(FindItemsForPlayer(numberOfItems, secondsBetweenItems));
}

Routine Boosters::FindItemsForPlayer(int numberOfItems, double secondsBetweenItems) {
  gameState.powerupActive.SetFor(*this);
  int foundSoFar = 0;
  while (search.found < search.total) {
    const bool hasFoundItem = activateNextKey();
    if (hasFoundItem) ++foundSoFar;
    if (foundSoFar >= numberOfItems) break;
    co_await Seconds{secondsBetweenItems};
  }
  gameState.powerupActive.ClearFor(*this);
}

bool Boosters::activateNextKey() {
  if (!director->huntModeOn()) return director->tray->guessSceneItem();
  Hunt* coin = director->hunt->getHuntSceneItem();
  if (coin) coin->showFoundAnimation();
  return coin;
}

void Boosters::StartWhenZoomedOut(PowerUpType type, const std::string& templateName) {
  gameState.powerupActive.SetFor(*this);
  if (!scene->zoom->IsZoomed()) return CreateEffect(type, templateName);
  delayedPowerUpCall_ = AfterRealTime(kZoomOutSeconds, [this, type, templateName] {
    if (type != PowerUpType::FLASHLIGHT) tutorialState.zoomState = ZoomState::DISABLED;
    CreateEffect(type, templateName);
  });
}

void Boosters::CreateEffect(PowerUpType type, const std::string& templateName) {
  powerUp_ =
      Template::Load("hidden-object/level/boosters/" + templateName)->Copy(*scene->effects).Get<IPowerUp>();
  powerUp_->onPowerUpFinished.Subscribe(*this, &Boosters::onPowerUpFinished);
  powerUp_->Start(
      *scene, [this] { return director->ItemsToFind(); },
      BoosterDuration(type, conf, tutorialState.tutLevel));
}

void Boosters::onPowerUpFinished() {
  const bool night = director->origPlayMode() == PlayMode::NIGHT;
  tutorialState.zoomState = night ? ZoomState::PAN_DISABLED : ZoomState::ENABLED;
  gameState.powerupActive.ClearFor(*this);
}

}  // namespace HiddenObject
