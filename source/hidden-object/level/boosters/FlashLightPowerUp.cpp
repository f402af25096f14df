#include "hidden-object/level/boosters/FlashLightPowerUp.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/boosters/MoveFlashlight.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {

using namespace Engine;

Motion FlashLightPowerUp::Begin(double seconds) {
  Reveal({0.2f, 0.2f, 0.2f, 1}, 1);
  auto& dark = mask->Copy<NightModeMask>(*Scene().overlay);
  auto& light = beam->Copy<MoveFlashlight>(Scene().background->Self());
  light.mask = dark;
  mask_ = dark.Self();
  beam_ = light.Self();
  mask_->MoveToFront();
  beam_->MoveToFront();
  if (ConfApi::Instance().Get(Conf::enableClickingDuringFlashlight) != 1) {
    Template::Load("hidden-object/level/boosters/tap-catcher")->Copy(*mask_);
  }
  auto& lesson = Shared<TutorialSO>();
  lesson.zoomState = ZoomState::PAN_DISABLED;
  if (lesson.tutLevel == TutLevel::FLASHLIGHT) {
    Template::Load("hidden-object/lessons/pan-gizmo")->Copy(*Scene().overlay);
  }
  AudioManager::Instance()->playClick(AudioManager::CLICKS::FLASH_LIGHT_ON);
  AudioManager::Instance()->playSFXLoop(AudioManager::SFX_LOOPS::FLASH_LIGHT_LOOP);
  MusicPlayer::Instance()->turnDown(false);
  return AddMotion(*this, seconds, nullptr).InRealTime();
}

void FlashLightPowerUp::HoldSound(bool held) {
  held ? AudioManager::Instance()->PausePwrUpLoop() : AudioManager::Instance()->resumePwrUpLoop();
}

void FlashLightPowerUp::End() {
  mask_->Destroy();
  beam_->Destroy();
  AudioManager::Instance()->playClick(AudioManager::CLICKS::FLASH_LIGHT_OFF);
  AudioManager::Instance()->stopSFXLoop();
  MusicPlayer::Instance()->turnUp(false);
}

}  // namespace HiddenObject
