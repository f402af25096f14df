/*
 * Sets a small star to its active or inactive colour and, on request, lets an active star pop in.
 * The growth and the flash are separate motions that run side by side.
 */
#include "hidden-object/level/panels/widgets/LevelCompleteProgressStar.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"

namespace HiddenObject {

using namespace Engine;

void LevelCompleteProgressStar::ToggleActive(bool shouldBeActive, bool animateIn) {
  star->SetColor(shouldBeActive ? activeColor.WithAlpha(activeAlpha)
                                : inactiveColor.WithAlpha(inactiveAlpha));
  if (shouldBeActive && animateIn) AnimateIn();
}

void LevelCompleteProgressStar::AnimateIn() {
  if (!star) return;
  // Without these stops, a repeated call would leave the old motions competing with the new ones
  // over scale and brightness.
  growth_.Kill();
  flash_.Kill();
  growth_ = ScaleTo(star->Self(), 1.f, 0.4).From(0).Eased(Ease::BackEaseOut);
  flash_ = Animate(*this, 5.f, 1.f, 0.5, [this](float brightness) { FlashIn(brightness); });
}

void LevelCompleteProgressStar::FlashIn(float brightness) {
  star->Self().Get<HueSaturationBrightness>()->brightness = brightness;
}

}  // namespace HiddenObject
