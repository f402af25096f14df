/*
 * Places a canvas on the screen where its parent SpaceNode appears, and reports a changed
 * placement only if the transform differs from the last one.
 */
#include "engine/space/SpaceCanvas.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace Engine {

SpaceCanvas::SpaceCanvas() {
  order = -100;
  receivesTouches = false;
}

// The class Canvases isn't informed when a SpaceNode above this canvas is activated.
void SpaceCanvas::OnEnable() {
  ListedComponent::OnEnable();
  Self().GetWorld().Get<Canvases>().MarkTreeChanged();
}

void SpaceCanvas::FollowCamera(const Camera* camera) {
  const auto* parent = dynamic_cast<const SpaceNode*>(Self().Parent());
  // Column 1 is the parent's scaled y axis, which is zero if its height is scaled to 0.
  const bool isVisible = camera && parent && parent->ToWorld()[1] != Vec4(0);
  SetShown(isVisible);
  if (!isVisible) return;
  // With unit 0.01, an unscaled parent, a height of 1000 pixels and size 5, this is 0.01 * 1 *
  // 1000 / 10 = 1 pixel.
  const float pixels =
      unit * glm::length(parent->ToWorld()[1]) * camera->PixelRect().height / (2 * camera->size);
  const Affine toScreen{{pixels, 0}, {0, pixels}, camera->WorldToScreen(parent->WorldPosition())};
  if (std::exchange(toScreen_, toScreen) != toScreen) MarkPlacementChanged();
}

}  // namespace Engine
