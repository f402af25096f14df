/*
 * Touches are projected onto the ground, and at most two of them are tracked as fingers. Update
 * first drops lifted fingers, then tracks the others, and finally computes the pan or zoom
 * distance from the start and current points.
 */
#include "museum/world/camera/Multitouch.h"

namespace Vantorel::Museum {

using namespace Engine;

std::optional<Vec3> GroundAt(const Camera& camera, Vec2 pixel) {
  const Ray ray = camera.ScreenRay(pixel);
  const auto distance = ray.DistanceTo(Plane());
  // There is no result if the ray doesn't meet the ground.
  return distance ? std::optional(ray.At(*distance)) : std::nullopt;
}

void MultitouchCameraMovement::Update(const std::vector<Touch>& touches) {
  const bool wasZooming = Zooming();
  const auto isLifted = [&](const Finger& finger) {
    return std::ranges::find(touches, finger.id, &Touch::id) == touches.end();
  };
  if (std::erase_if(fingers_, isLifted) > 0) RestartGesture();
  for (const Touch& touch : touches) Track(touch);

  if (Panning()) MovementDelta = fingers_[0].current - fingers_[0].start;
  if (!Zooming()) return;
  // Listeners store their starting values here, before the new ZoomDelta can be used.
  if (!wasZooming) ZoomStart.Raise();
  const float startDistance = glm::distance(fingers_[0].start, fingers_[1].start);
  ZoomDelta = glm::distance(fingers_[0].current, fingers_[1].current) - startDistance;
}

void MultitouchCameraMovement::Track(const Touch& touch) {
  const Vec3 point = GroundAt(*camera_, touch.position).value_or(Vec3(0));
  if (const auto finger = std::ranges::find(fingers_, touch.id, &Finger::id); finger != fingers_.end()) {
    // Further touches are ignored while two fingers are tracked.
    finger->current = point;
  } else if (!Zooming()) {
    fingers_.push_back({touch.id, point, point});
    RestartGesture();
  }
}

void MultitouchCameraMovement::RestartGesture() {
  for (Finger& finger : fingers_) finger.start = finger.current;
}

std::vector<Touch> MultitouchEmulator::Touches(const Input& input, Vec2 screenSize) {
  const Pointer& mouse = input.Primary();
  if (!mouse.isDown) return {};
  if (!input.IsDown(Key::Control)) return {{1, mouse.position}};
  // On a screen of 800 by 600, a mouse at (100, 200) puts the second finger at (700, 400).
  return {{1, mouse.position}, {2, screenSize - mouse.position}};
}

}  // namespace Vantorel::Museum
