#include "hidden-object/level/boosters/XrayPowerUp.h"

#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

Motion XrayPowerUp::Begin(double seconds) {
  Reveal(tint, 0.7f);
  colorFx_ = Scene().background->Self().Add<ColorOverlay>();
  colorFx_->color = haze;
  particles->boxSize = Scene().SceneSize();
  AudioManager::Instance()->playPowerSFX(AudioManager::PW_SFX::XRAY);
  return AddMotion(*this, seconds, nullptr).InRealTime();
}

void XrayPowerUp::HoldSound(bool held) {
  held ? AudioManager::Instance()->pausePowerSFX() : AudioManager::Instance()->resumePowerSFX();
}

void XrayPowerUp::End() {
  colorFx_->Destroy();
  AudioManager::Instance()->stopPowerSFX();
}

}  // namespace HiddenObject
