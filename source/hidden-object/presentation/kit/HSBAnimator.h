#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Animates the hue, saturation or brightness of a picture from 1 to another value.
class HSBAnimator {
 public:
  enum Type { HUE, SATURATION, BRIGHTNESS };

  // Returns the colour effect of this picture. If the picture has none, it is added.
  static Engine::HueSaturationBrightness& EffectOf(Engine::Graphic& img);

  HSBAnimator() = default;
  HSBAnimator(Type type, Engine::Graphic& img, float endValue, double duration, double delay = 0,
              Action onComplete = {});

  void Destroy() { colorTween_.Kill(); }

 private:
  Engine::Motion colorTween_;
};

}  // namespace HiddenObject
