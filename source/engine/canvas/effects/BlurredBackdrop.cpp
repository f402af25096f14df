#include "engine/canvas/effects/BlurredBackdrop.h"

#include "engine/canvas/Canvases.h"
#include "engine/canvas/effects/Capture.h"
#include "engine/motion/Motion.h"
#include "engine/scene/World.h"

namespace Engine {

// The picture is taken in OnLateFrame, so that the code that has created this component can place it first.
void BlurredBackdrop::OnLateFrame() {
  if (picture_) return;
  const float scale = glm::length(Self().ToScreen().xAxis);
  picture_ = CaptureBackground(Self().ScreenRect(), blurRadius * scale, this);
  if (!picture_) picture_ = Texture::White();
  Animate(*this, 0.f, 1.f, fadeDuration, [this](float visibility) {
    visibility_ = visibility;
    MarkChanged();
  });
}

void BlurredBackdrop::OnDisable() {
  picture_.reset();
  MarkChanged();
}

void BlurredBackdrop::BuildQuads(QuadList& quads) {
  if (picture_)
    quads.push_back(Quad::Of(Self().LocalRect(), {0, 0, 1, 1}, color.WithAlpha(color.a * visibility_)));
}

// If the backdrop is opaque and covers the whole screen, everything behind it is removed from the draw list.
void BlurredBackdrop::Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
                           const Rect& bounds) const {
  const Vec2 screen = ScreenSize();
  const auto coversScreen = [&](const Rect& area) {
    return area.Contains(Vec2(0.5f)) && area.Contains(screen - 0.5f);
  };
  if (quads.front().corners[0].color.a == 255 && coversScreen(bounds) && coversScreen(look.clip))
    list.Begin(screen);
  Graphic::Draw(list, look, quads, bounds);
}

}  // namespace Engine
