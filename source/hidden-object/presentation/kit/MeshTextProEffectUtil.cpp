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
    text.SetVisibleCharacters(visibleFraction < 1 ? RoundToInt(visibleFraction * text.CharacterCount()) : -1);
  });
}

}  // namespace

void MeshTextProEffectUtil::PlayHighlightWave(Text& txtAnim, double duration) {
  Shine* shine = txtAnim.Self().Get<Shine>();
  if (!shine) shine = &txtAnim.Self().Add<Shine>();
  shine->duration = static_cast<float>(duration);
  shine->Play();
}

Motion MeshTextProEffectUtil::Appear(Text& txtAnim, double duration) {
  return RevealLetters(txtAnim, 0, 1, duration);
}

Motion MeshTextProEffectUtil::PlayDissapear(Text& txtAnim, double duration) {
  return RevealLetters(txtAnim, 1, 0, duration);
}

Motion MeshTextProEffectUtil::Hide(Text& txtAnim, double duration) {
  return FadeTo(txtAnim.Self(), 0, duration);
}

void MeshTextProEffectUtil::Reset(Text& txtEfx) {
  txtEfx.Self().SetOpacity(1);
  txtEfx.SetVisibleCharacters(-1);
}

}  // namespace HiddenObject
