/*
 * Fades the backdrop in when it starts, unless SetAlpha or fadeOut has already taken control of
 * its opacity.
 */
#include "hidden-object/presentation/panels/DisabledClone.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void DisabledClone::OnCreate() {
  img_ = Self().Get<Graphic>();
  // Transparent from the beginning, so that the backdrop doesn't flash up before OnStart begins
  // the fade.
  img_->SetAlpha(0);
}

void DisabledClone::OnStart() {
  if (!hasFixedAlpha_) tween_ = AlphaTo(*img_, alpha, 0.25).From(0);
}

void DisabledClone::SetAlpha(float newAlpha) {
  hasFixedAlpha_ = true;
  tween_.Kill();
  img_->SetColor({0, 0, 0, newAlpha});
}

void DisabledClone::fadeOut(double initialDelay, double duration, Action onFadeFinished) {
  hasFixedAlpha_ = true;
  // A fade-in that is still running would work against the fade-out.
  tween_.Kill();
  tween_ = AlphaTo(*img_, 0, duration).Delay(initialDelay).OnEnd(std::move(onFadeFinished));
}

}  // namespace HiddenObject
