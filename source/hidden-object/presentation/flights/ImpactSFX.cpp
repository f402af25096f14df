/*
 * Fades and turns the sparks while the target bounces, then removes the effect and reports the
 * end.
 */
#include "hidden-object/presentation/flights/ImpactSFX.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void ImpactSFX::Strike(Ref<RectNode> nodeToBounce, Action onAnimationFinished) {
  if (!nodeToBounce) return Self().Destroy();
  FadeTo(*sparkle, 0, 0.6).Eased(Ease::QuadEaseIn);
  TurnTo(*sparkle, 90, 0.6);
  PunchScale(*nodeToBounce, 0.4f, 0.7, 6, 0.3f);
  // The delay equals the length of the bounce, so the callback comes after both motions.
  After(0.7, [this, onAnimationFinished] {
    Self().Destroy();
    CallIfSet(onAnimationFinished);
  });
}

}  // namespace HiddenObject
