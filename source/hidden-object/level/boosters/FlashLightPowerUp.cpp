/*
 * Darkens the picture with a mask on the overlay and puts a matching light into the background,
 * then waits for a timer. The two nodes are made from separate templates and linked through
 * light.mask, and End() destroys both. The base classes restore the layers and stop the looping
 * sound.
 */
#include "hidden-object/level/boosters/FlashLightPowerUp.h"

#include "engine/scene/Template.h"
#include "hidden-object/level/boosters/MoveFlashlight.h"

namespace HiddenObject {

using namespace Engine;

Motion FlashLightPowerUp::Begin(double durationSeconds) {
  constexpr Color kDarkBackground{0.2f, 0.2f, 0.2f, 1};
  constexpr float kOpacityOfItemsToFind = 1;
  ShowOnlyItemsToFind(kDarkBackground, kOpacityOfItemsToFind);
  CreateDarknessAndLight();
  LetFingerMoveLightAndNotPicture();
  audio->playClick(AudioManager::CLICKS::FLASH_LIGHT_ON);
  PlaySoundWhileActive(AudioManager::SFX_LOOPS::FLASH_LIGHT_LOOP);
  return StartTimer(durationSeconds);
}

void FlashLightPowerUp::CreateDarknessAndLight() {
  auto& darkness = mask->Copy<NightModeMask>(*Scene().overlay);
  auto& light = beam->Copy<MoveFlashlight>(Scene().background->Self());
  // MoveFlashlight reads the mask in each late frame, so it must be set here.
  light.mask = darkness;
  mask_ = darkness.Self();
  beam_ = light.Self();
  mask_->MoveBehindSiblings();
  beam_->MoveBehindSiblings();
  const bool canTapItems = conf.Get(Conf::enableClickingDuringFlashlight) == 1;
  // As a child of the mask, the catcher disappears together with it in End().
  if (!canTapItems) Template::Load("hidden-object/level/boosters/tap-catcher")->Copy(*mask_);
}

void FlashLightPowerUp::LetFingerMoveLightAndNotPicture() {
  // Boosters::onPowerUpFinished() replaces this state when the booster ends.
  tutorialState.zoomState = ZoomState::PAN_DISABLED;
  const bool mustShowHowToMoveLight = tutorialState.tutLevel == TutLevel::FLASHLIGHT;
  if (mustShowHowToMoveLight) Template::Load("hidden-object/lessons/pan-gizmo")->Copy(*Scene().overlay);
}

void FlashLightPowerUp::End() {
  mask_->Destroy();
  beam_->Destroy();
  audio->playClick(AudioManager::CLICKS::FLASH_LIGHT_OFF);
}

}  // namespace HiddenObject
