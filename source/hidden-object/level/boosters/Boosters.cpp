/*
 * Turns a request for a booster into its effect and keeps gameState.powerupActive in step with it.
 * showPowerUp() gives hints and extra time directly, starts a routine that finds items one by one,
 * or loads an effect from a template, after a wait if the picture is zoomed. An effect that ends
 * by itself reports to onPowerUpFinished(), while StopPowerUp() ends whatever is waiting or
 * running.
 */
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

bool Boosters::CanHaveEffectNow(PowerUpType booster) const {
  if (booster == PowerUpType::HINT) return !director->ItemsToFind().empty();
  return booster != PowerUpType::TIME || clock->HasTimeLimit();
}

bool Boosters::showPowerUp(PowerUpType boosterToStart) {
  if (gameState.powerupActive) return false;
  switch (boosterToStart) {
    case PowerUpType::HINT:
      director->tray->showItemHint(director->ItemsToFind());
      break;
    case PowerUpType::KEYS:
      StartFindingItemsForPlayer();
      break;
    case PowerUpType::TIME:
      clock->SubtractFromElapsedTime(kSecondsOfExtraTime);
      audio->playPowerSFX(AudioManager::PW_SFX::TIME);
      break;
    case PowerUpType::SCANNER:
      StartBoosterWhenZoomedOut(boosterToStart, "scanner");
      break;
    case PowerUpType::PINBALL:
      StartBoosterWhenZoomedOut(boosterToStart, "pinball");
      break;
    case PowerUpType::XRAY:
      StartBoosterWhenZoomedOut(boosterToStart, "x-ray");
      break;
    case PowerUpType::FLASHLIGHT:
      StartBoosterWhenZoomedOut(boosterToStart, "flashlight");
      break;
    default:
      return false;
  }
  // Must come after the switch: StartBoosterWhenZoomedOut() tests IsZoomed(), and waits only if
  // the picture is still zoomed at that moment.
  ZoomOutForBooster();
  return true;
}

void Boosters::ZoomOutForBooster() {
  if (scene->zoom->IsZoomed()) scene->zoom->zoomInOnDoubleTap();  // despite its name, this zooms out
}

void Boosters::StopPowerUp() {
  // Killed first, so that an effect that is still waiting for the zoom can't be created after the
  // stop.
  delayedPowerUpCall_.Kill();
  findingItemsForPlayer_.Stop();
  gameState.powerupActive.ClearFor(*this);
  // This raises the effect's onPowerUpFinished, so the handler below also resets the zoom state.
  if (powerUp_) powerUp_->stop();
  director->tray->StopHint();
  Stopped.Raise();
}

void Boosters::StartFindingItemsForPlayer() {
  const bool isCoinHunt = director->huntModeOn();
  const int numberOfItems = isCoinHunt ? kCoinsFoundByKeys : conf.Get(Conf::numOfKeysItems);
  const double secondsBetweenItems = isCoinHunt ? Hunt::kFoundDuration : conf.Get(Conf::keysInterval);
  findingItemsForPlayer_ = StartRoutine(FindItemsForPlayer(numberOfItems, secondsBetweenItems));
}

Routine Boosters::FindItemsForPlayer(int numberOfItems, double secondsBetweenItems) {
  gameState.powerupActive.SetFor(*this);
  int foundSoFar = 0;
  // If numberOfItems is 3 and each try succeeds, the finds come after 0, 1 and 2 intervals, and
  // the third ends the loop without another wait. A failed try costs an interval but isn't
  // counted. The loop also ends when the whole search is complete.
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

void Boosters::StartBoosterWhenZoomedOut(PowerUpType booster, const std::string& effectTemplateName) {
  // Set before the wait, so that showPowerUp() refuses a second booster in the meantime.
  gameState.powerupActive.SetFor(*this);
  if (!scene->zoom->IsZoomed()) return CreateEffect(booster, effectTemplateName);
  delayedPowerUpCall_ = AfterRealTime(kZoomOutSeconds, [this, booster, effectTemplateName] {
    // The flashlight is left out because it sets PAN_DISABLED itself when it begins.
    if (booster != PowerUpType::FLASHLIGHT) tutorialState.zoomState = ZoomState::DISABLED;
    CreateEffect(booster, effectTemplateName);
  });
}

void Boosters::CreateEffect(PowerUpType booster, const std::string& effectTemplateName) {
  powerUp_ = Template::Load("hidden-object/level/boosters/" + effectTemplateName)
                 ->Copy(*scene->effects)
                 .Get<IPowerUp>();
  // Subscribed before Start(), so that the end of the effect can't be missed.
  powerUp_->onPowerUpFinished.Subscribe(*this, &Boosters::onPowerUpFinished);
  powerUp_->Start(
      *scene, [this] { return director->ItemsToFind(); },
      BoosterDuration(booster, conf, tutorialState.tutLevel));
}

void Boosters::onPowerUpFinished() {
  const bool night = director->origPlayMode() == PlayMode::NIGHT;
  // Replaces the state that was set for the booster. NIGHT levels go back to PAN_DISABLED, not to
  // ENABLED.
  tutorialState.zoomState = night ? ZoomState::PAN_DISABLED : ZoomState::ENABLED;
  gameState.powerupActive.ClearFor(*this);
}

}  // namespace HiddenObject
