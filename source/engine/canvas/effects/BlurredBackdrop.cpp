#include "engine/canvas/effects/BlurredBackdrop.h"

#include "engine/canvas/effects/Capture.h"
#include "engine/motion/Motion.h"

namespace Engine {

// Late enough for its creator to have put it in its place.
void BlurredBackdrop::OnLateFrame() {
  if (picture_) return;
  const float scale = glm::length(Self().ToScreen().xAxis);
  picture_ = CaptureBackground(Self().ScreenRect(), blurRadius * scale, this);
  if (!picture_) picture_ = Texture::White();
  Animate(*this, 0.f, 1.f, fadeDuration, [this](float shown) {
    shown_ = shown;
    MarkChanged();
  });
}

void BlurredBackdrop::OnDisable() {
  picture_.reset();
  MarkChanged();
}

void BlurredBackdrop::BuildQuads(QuadList& quads) {
  if (picture_) quads.push_back(Quad::Of(Self().LocalRect(), {0, 0, 1, 1}, color.WithAlpha(color.a * shown_)));
}

}  // namespace Engine
