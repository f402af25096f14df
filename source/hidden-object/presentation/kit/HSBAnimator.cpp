/*
 * Animates one value of a picture's colour effect, starting from 1, and shares through EffectOf a
 * single effect component for each picture.
 */
#include "hidden-object/presentation/kit/HSBAnimator.h"

namespace HiddenObject {

using namespace Engine;

HueSaturationBrightness& HSBAnimator::EffectOf(Graphic& img) {
  auto* effect = img.Self().Get<HueSaturationBrightness>();
  return effect ? *effect : img.Self().Add<HueSaturationBrightness>();
}

HSBAnimator::HSBAnimator(Type type, Graphic& img, float endValue, double duration, double delay,
                         Action onComplete) {
  auto& effect = EffectOf(img);
  // This must stay a reference into the effect, because the setter below writes through it long
  // after the constructor has returned.
  float& animatedValue = type == HUE          ? effect.hue
                         : type == SATURATION ? effect.saturation
                                              : effect.brightness;
  colorTween_ = AnimateTo(
      effect, [] { return 1.f; }, endValue, duration,
      [&animatedValue](float value) { animatedValue = value; });
  colorTween_.Delay(delay).OnEnd(std::move(onComplete));
}

}  // namespace HiddenObject
