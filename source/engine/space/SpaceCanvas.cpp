#include "engine/space/SpaceCanvas.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace Engine {

SpaceCanvas::SpaceCanvas() {
  order = -100;
  receivesTouches = false;
}

// Canvases don't hear of a node in space being activated above them.
void SpaceCanvas::OnEnable() {
  OnRoster::OnEnable();
  Self().GetWorld().Get<Canvases>().MarkTreeChanged();
}

void SpaceCanvas::Follow(const Camera* camera) {
  const auto* parent = dynamic_cast<const SpaceNode*>(Self().Parent());
  const Affine place = camera && parent ? SeenBy(*camera, *parent) : Affine{Vec2(0), Vec2(0)};
  const bool hasArea = place.xAxis != Vec2(0) && place.yAxis != Vec2(0);
  SetShown(hasArea);
  if (hasArea && std::exchange(toScreen_, place) != place) PlaceAnew();
}

Affine SpaceCanvas::SeenBy(const Camera& camera, const SpaceNode& parent) const {
  const Vec2 origin = camera.WorldToScreen(parent.WorldPosition());
  const float pixels = unit * camera.PixelRect().height / (2 * camera.size);
  const glm::mat3 axes(parent.ToWorld());
  if (facesCamera) {
    const float scale = pixels * glm::length(axes[1]);
    return {{scale, 0}, {0, scale}, origin};
  }
  const glm::mat3 seen = glm::mat3_cast(glm::conjugate(camera.Self().WorldRotation())) * axes;
  return {Vec2(seen[0]) * pixels, Vec2(seen[1]) * pixels, origin};
}

}  // namespace Engine
