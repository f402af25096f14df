#pragma once

#include "engine/space/OnRoster.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// Shows the world on the whole screen, behind all canvases, as seen along its node's forward axis and without
// perspective. It answers questions about places also while it is disabled.
class Camera : public OnRoster<Camera, SpaceComponent> {
 public:
  float size = 5;  // half the height of the view, in units of the world
  Color background{0, 0, 0, 1};
  LayerMask layers = kAllLayers;
  // What blends is drawn from far to near along this; without one, along the camera's own axis.
  std::optional<Vec3> sortAxis;
  // Next to free on a graphics card; a software renderer takes twice as long or more.
  bool smoothEdges = false;
  FIELDS(size, background, layers, sortAxis, smoothEdges)

  // The one that was enabled last; none while none is, and then no world is drawn.
  static Camera* Main();

  Rect PixelRect() const;
  // Width over height.
  float Aspect() const;

  // From the bottom left, the viewport counts from 0 to 1 and the screen in pixels. z is the depth, in units
  // in front of the camera.
  Vec3 WorldToViewport(Vec3 point) const;
  Vec3 WorldToScreen(Vec3 point) const;
  Vec3 ViewportToWorld(Vec3 point) const;
  Vec3 ScreenToWorld(Vec3 point) const;
  // These begin at depth 0.
  Ray ViewportRay(Vec2 point) const;
  Ray ScreenRay(Vec2 pixels) const;

  Frustum GetFrustum() const { return Frustum::Of(ToView(Aspect())); }
  // From the world to -1..1 across a picture of that aspect and along all of its depth.
  Mat4 ToView(float aspect) const;
};

}  // namespace Engine
