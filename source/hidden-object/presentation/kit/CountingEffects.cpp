#include "hidden-object/presentation/kit/CountingEffects.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

void ScoreLoop::OnEnable() {
  if (auto* am = AudioManager::Instance()) am->playScoreLoop();
}

void ScoreLoop::OnDisable() {
  if (auto* am = AudioManager::Instance()) am->stopScoreLoop();
}

void TextFlash::Play(Graphic& txt) {
  TextFlash* flash = txt.Self().Get<TextFlash>();
  if (!flash) flash = &txt.Self().Add<TextFlash>();
  flash->fade_.Complete();
  flash->fade_ = ColorTo(txt, txt.color, 0.5).From(Color{});
}

}  // namespace HiddenObject
