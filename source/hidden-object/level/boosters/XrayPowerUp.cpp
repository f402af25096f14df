/*
 * Lays a haze overlay over the background in Begin() and destroys that overlay in End(), so End()
 * needs a Begin() before it.
 */
#include "hidden-object/level/boosters/XrayPowerUp.h"

namespace HiddenObject {

using namespace Engine;

Motion XrayPowerUp::Begin(double durationSeconds) {
  ShowOnlyItemsToFind(tint, 0.7f);
  colorFx_ = Scene().background->Self().Add<ColorOverlay>();
  colorFx_->color = haze;
  particles->boxSize = Scene().SceneSize();
  PlaySoundWhileActive(AudioManager::PW_SFX::XRAY);
  return StartTimer(durationSeconds);
}

void XrayPowerUp::End() {
  colorFx_->Destroy();
}

}  // namespace HiddenObject
