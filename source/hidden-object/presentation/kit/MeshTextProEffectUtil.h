#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// The ways in which the words of banners come, gleam and go.
struct MeshTextProEffectUtil {
  static Engine::Motion Appear(Engine::Text& txtAnim, double duration);
  static Engine::Motion Hide(Engine::Text& txtAnim, double duration);
  // Kill what is still playing first.
  static void Reset(Engine::Text& txtEfx);

  // Spare: nothing calls these at present.
  static Engine::Motion PlayDissapear(Engine::Text& txtAnim, double duration);
  static void PlayHighlightWave(Engine::Text& txtAnim, double duration);
};

}  // namespace HiddenObject
