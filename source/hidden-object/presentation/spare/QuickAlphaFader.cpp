/*
 * Fades a picture from its current opacity, after activating its node and stopping the fade that
 * may still be running.
 */
#include "hidden-object/presentation/spare/QuickAlphaFader.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void QuickAlphaFader::FadeTo(float alpha, double duration, Action onFadeComplete) {
  Self().SetActive(true);
  fadeTween_.Kill();
  fadeTween_ = AlphaTo(GetPicture(), alpha, duration).OnEnd(std::move(onFadeComplete));
}

}  // namespace HiddenObject
