#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Animations that show, highlight and hide the text of a banner.
struct MeshTextProEffectUtil {
  static Engine::Motion Appear(Engine::Text& text, double duration);
  static Engine::Motion Hide(Engine::Text& text, double duration);
  // Makes the whole text visible again. Kill its running animations first, because they would continue to
  // change it.
  static void Reset(Engine::Text& text);

  // Spare: not called in this repository, but code outside it may use these functions.
  static Engine::Motion PlayDissapear(Engine::Text& text, double duration);
  static void PlayHighlightWave(Engine::Text& text, double duration);
};

}  // namespace HiddenObject
