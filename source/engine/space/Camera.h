#pragma once

#include "engine/space/ListedComponent.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// An orthographic camera, which looks along the forward axis of its node. It fills the whole screen, behind
// all canvases. The functions that convert positions also work while the camera is disabled.
class Camera : public ListedComponent<Camera, SpaceComponent> {
 public:
  float size = 5;  // half the height of the visible area, in world units
  Color background{0, 0, 0, 1};
  LayerMask layers = kAllLayers;
  // Transparent objects are drawn from far to near along this axis. The default is the forward axis of the
  // camera.
  std::optional<Vec3> sortAxis;
  // If true, the edges of meshes are smoothed. This has almost no cost on a graphics card. Software renderers
  // smooth only single pictures (Renderer::Purpose::Picture). For the frames on the screen it would take too
  // long.
  bool smoothEdges = false;
  FIELDS(size, background, layers, sortAxis, smoothEdges)

  // Returns the camera that was enabled last, or null if no camera is enabled. Without a camera, no 3D scene
  // is drawn.
  static Camera* Main();

  Rect PixelRect() const;
  // The width of the screen divided by its height.
  float Aspect() const;

  // These functions convert between world, viewport and screen positions. A viewport position is from (0, 0)
  // at the bottom left of the screen to (1, 1), and a screen position is in pixels from the bottom left.
  // Their z is the distance in front of the camera in world units.
  Vec3 WorldToViewport(Vec3 point) const;
  Vec3 WorldToScreen(Vec3 point) const;
  Vec3 ViewportToWorld(Vec3 point) const;
  Vec3 ScreenToWorld(Vec3 point) const;
  // Return the ray through a point of the viewport or screen. All rays are parallel to the camera's forward
  // axis. They start at the distance 0 from the camera, so they don't reach objects behind it.
  Ray ViewportRay(Vec2 point) const;
  Ray ScreenRay(Vec2 pixels) const;

  Frustum GetFrustum() const { return Frustum::Of(WorldToClipSpace(Aspect())); }
  // Returns the transform from world coordinates to clip space for a picture with this aspect ratio.
  Mat4 WorldToClipSpace(float aspect) const;
};

}  // namespace Engine
