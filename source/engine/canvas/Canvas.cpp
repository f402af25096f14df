/*
 * Connects a canvas node with the Canvases system and calculates the scale of a root canvas.
 * Creation and destruction register and remove the node, and the setters mark either the drawing
 * order or the placement as changed, so that the next layout picks it up.
 */
#include "engine/canvas/Canvas.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace Engine {

void Canvas::OnCreate() {
  Self().canvas_ = this;
  Self().MarkMoved();
  auto& canvases = Self().GetWorld().Get<Canvases>();
  if (!Self().ParentRect()) canvases.AddRoot(Self());
  canvases.MarkTreeChanged();
}

void Canvas::OnDestroy() {
  // Leaves the pointer alone if another canvas has since taken its place.
  if (Self().canvas_ == this) Self().canvas_ = nullptr;
  Self().GetWorld().Get<Canvases>().RemoveRoot(Self());
}

void Canvas::SetShown(bool shown) {
  if (shown_ == shown) return;
  shown_ = shown;
  Self().GetWorld().Get<Canvases>().MarkTreeChanged();
}

void Canvas::SetOrder(int newOrder) {
  // An equal order isn't enough to return early: without sortsItself, it had no place of its own
  // yet.
  if (sortsItself && order == newOrder) return;
  sortsItself = true;
  order = newOrder;
  Self().GetWorld().Get<Canvases>().MarkTreeChanged();
}

void Canvas::SetReferenceSize(Vec2 size, float weightOfHeightInScale) {
  if (size == referenceSize && weightOfHeightInScale == matchHeight) return;
  referenceSize = size;
  matchHeight = weightOfHeightInScale;
  MarkPlacementChanged();
}

Canvas::RootPlacement Canvas::CalculateRootPlacement(Vec2) const {
  const Vec2 screen = Self().GetWorld().Get<Canvases>().ScreenSize();
  const float scale = ScaleToFit(screen);
  // With a window of 1920 x 1080 and a scale of 1.5, the canvas measures 1280 x 720 units, and a
  // pivot of (0.5, 0.5) lies at pixel (960, 540).
  return {screen / scale, {{scale, 0}, {0, scale}, screen * Self().Pivot()}};
}

float Canvas::ScaleToFit(Vec2 screen) const {
  if (referenceSize.x <= 0 || referenceSize.y <= 0) return 1;
  const Vec2 ratio = screen / referenceSize;
  // Blending logarithms treats enlarging and shrinking alike: ratios of 2 and 0.5 with matchHeight
  // 0.5 give 1, not 1.25.
  return fitsWhole ? std::min(ratio.x, ratio.y)
                   : std::exp2(Mix(std::log2(ratio.x), std::log2(ratio.y), matchHeight));
}

int Canvas::DrawingOrderOf(const Node& node) {
  int order = 0;
  for (const Node* above = &node; above; above = above->Parent()) {
    const Canvas* canvas = above->Get<Canvas>();
    if (!canvas) continue;
    // Overwritten on the way up, so the outermost canvas wins if none sorts itself.
    order = canvas->order;
    if (canvas->sortsItself) break;
  }
  return order;
}

}  // namespace Engine
