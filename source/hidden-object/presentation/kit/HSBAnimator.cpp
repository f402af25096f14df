#include "hidden-object/presentation/kit/HSBAnimator.h"

namespace HiddenObject {

using namespace Engine;

HueSaturationBrightness& HSBAnimator::EffectOf(Graphic& img) {
  auto* effect = img.Self().Get<HueSaturationBrightness>();
  return effect ? *effect : img.Self().Add<HueSaturationBrightness>();
}

HSBAnimator::HSBAnimator(Type type, Graphic& img, float endVal, double speed, double delay,
                         Action onComplete) {
  auto& effect = EffectOf(img);
  float& property = type == HUE ? effect.hue : type == SATURATION ? effect.saturation : effect.brightness;
  colorTween_ =
      AnimateTo(effect, [] { return 1.f; }, endVal, speed, [&property](float value) { property = value; });
  colorTween_.Delay(delay).OnEnd(std::move(onComplete));
}

}  // namespace HiddenObject
