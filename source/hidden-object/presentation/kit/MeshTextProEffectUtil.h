#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// The ways in which the words of banners come, gleam and go.
struct MeshTextProEffectUtil {
  static void PlayHighlightWave(Engine::Text& txtAnim, double duration);
  static Engine::Motion Appear(Engine::Text& txtAnim, double duration);
  static Engine::Motion Hide(Engine::Text& txtAnim, double duration);
  static Engine::Motion PlayDissapear(Engine::Text& txtAnim, double duration);
  // Kill what is still playing first.
  static void Reset(Engine::Text& txtEfx);
};

}  // namespace HiddenObject
