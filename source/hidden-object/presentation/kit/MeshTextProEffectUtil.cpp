/*
 * Shows and hides texts through two separate properties, the opacity and the number of visible
 * characters. Appear and PlayDissapear change both together, Hide changes only the opacity, and
 * Reset restores both.
 */
#include "hidden-object/presentation/kit/MeshTextProEffectUtil.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/effects/Shine.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// Shows or hides a text letter by letter.
Motion RevealLetters(Text& text, float from, float to, double duration) {
  return Animate(text, from, to, duration, [&text](float visibleFraction) {
    text.Self().SetOpacity(visibleFraction);
    // At a fraction of 0.5, a text of 10 characters shows 5 of them. At 1 the limit is removed
    // with -1, so that a longer text set later is not cut off.
    text.SetVisibleCharacters(visibleFraction < 1 ? RoundToInt(visibleFraction * text.CharacterCount()) : -1);
  });
}

}  // namespace

void MeshTextProEffectUtil::PlayHighlightWave(Text& text, double duration) {
  Shine* shine = text.Self().Get<Shine>();
  // Reuses the component of an earlier call, so that repeated highlights do not pile up effects on
  // the node.
  if (!shine) shine = &text.Self().Add<Shine>();
  shine->duration = static_cast<float>(duration);
  shine->Play();
}

Motion MeshTextProEffectUtil::Appear(Text& text, double duration) {
  return RevealLetters(text, 0, 1, duration);
}

Motion MeshTextProEffectUtil::PlayDissapear(Text& text, double duration) {
  return RevealLetters(text, 1, 0, duration);
}

Motion MeshTextProEffectUtil::Hide(Text& text, double duration) {
  return FadeTo(text.Self(), 0, duration);
}

void MeshTextProEffectUtil::Reset(Text& text) {
  text.Self().SetOpacity(1);
  text.SetVisibleCharacters(-1);
}

}  // namespace HiddenObject
