#include "hidden-object/level/boosters/XrayPowerUp.h"

#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

Motion XrayPowerUp::Begin(double seconds) {
  Reveal(tint, 0.7f);
  particles->boxSize = Scene().SceneSize();
  AudioManager::Instance()->playPowerSFX(AudioManager::PW_SFX::XRAY);
  return AddMotion(*this, seconds, nullptr).InRealTime();
}

void XrayPowerUp::HoldSound(bool held) {
  held ? AudioManager::Instance()->pausePowerSFX() : AudioManager::Instance()->resumePowerSFX();
}

void XrayPowerUp::End() {
  AudioManager::Instance()->stopPowerSFX();
}

}  // namespace HiddenObject
