/*
 * Fades a group of nodes and an optional backdrop with two separate motions. FadeIn and FadeOut
 * both go through Fade, which stops the motions of an earlier call first, so that opposite fades
 * do not write to the same pictures.
 */
#include "hidden-object/presentation/spare/AlphaFader.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kBackdropAlpha = 0.751f;

}  // namespace

void AlphaFader::fade(float alpha) {
  for (const auto& transform : transforms) {
    // Entries that are empty or have no Graphic are skipped.
    if (Graphic* graphic = transform ? transform->Get<Graphic>() : nullptr) graphic->SetAlpha(alpha);
  }
}

void AlphaFader::setToTransparent() {
  fade(0);
  if (disabledClone) disabledClone->SetAlpha(0);
}

void AlphaFader::FadeIn(double duration) {
  Fade(0, 1, duration, {});
}

void AlphaFader::FadeOut(Action onFadeComplete, double duration) {
  Fade(1, 0, duration, std::move(onFadeComplete));
}

void AlphaFader::Fade(float from, float to, double duration, Action onFadeComplete) {
  tween_.Kill();
  disTween_.Kill();
  tween_ = Animate(*this, from, to, duration, [this](float alpha) {
             fade(alpha);
           }).OnEnd(std::move(onFadeComplete));
  // The backdrop starts from its current opacity, not from `from`. It goes to 0.751 when `to` is
  // 1, and to 0 when `to` is 0.
  if (disabledClone) disTween_ = AlphaTo(*disabledClone, to * kBackdropAlpha, duration);
}

}  // namespace HiddenObject
