/*
 * Moves the brightness of a picture's HSB effect back and forth between 1.6 and 1 without end,
 * until Destroy is called.
 */
#include "hidden-object/presentation/spare/HighlightAnimator.h"

#include "hidden-object/presentation/kit/HSBAnimator.h"

namespace HiddenObject {

using namespace Engine;

HighlightAnimator::HighlightAnimator(Graphic& img, double delay) : img_(img) {
  auto& effect = HSBAnimator::EffectOf(img);
  tween_ =
      AnimateTo(effect, [] { return 1.6f; }, 1.f, 1, [&effect](float value) { effect.brightness = value; });
  tween_.Delay(delay).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

void HighlightAnimator::Destroy() {
  tween_.Kill();
  // Killing the motion can leave any brightness in between, so it is reset here if the picture
  // still exists.
  if (img_) HSBAnimator::EffectOf(*img_).brightness = 1;
}

}  // namespace HiddenObject
