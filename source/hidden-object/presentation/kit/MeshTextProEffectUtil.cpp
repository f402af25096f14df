#include "hidden-object/presentation/kit/MeshTextProEffectUtil.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/effects/Shine.h"

namespace HiddenObject {

using namespace Engine;

void MeshTextProEffectUtil::PlayHighlightWave(Text& txtAnim, double duration) {
  Shine* shine = txtAnim.Self().Get<Shine>();
  if (!shine) shine = &txtAnim.Self().Add<Shine>();
  shine->duration = static_cast<float>(duration);
  shine->Play();
}

Motion MeshTextProEffectUtil::Appear(Text& txtAnim, double duration) {
  return Animate(txtAnim, 0.f, 1.f, duration, [&txtAnim](float share) {
    txtAnim.Self().SetOpacity(share);
    txtAnim.SetVisibleCharacters(share < 1 ? RoundToInt(share * txtAnim.CharacterCount()) : -1);
  });
}

Motion MeshTextProEffectUtil::Hide(Text& txtAnim, double duration) {
  return FadeTo(txtAnim.Self(), 0, duration);
}

void MeshTextProEffectUtil::Reset(Text& txtEfx) {
  txtEfx.Self().SetOpacity(1);
  txtEfx.SetVisibleCharacters(-1);
}

}  // namespace HiddenObject
