#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/space/Camera.h"

namespace Engine {

// A canvas at a position in 3D space, for labels and speech bubbles. Put it on a RectNode whose parent is a
// SpaceNode. The pivot of the rectangle is then at the position of the SpaceNode. The canvas faces the camera
// and is drawn in front of all meshes. By default it is behind the other canvases and receives no touches. It
// is visible whenever there is a camera, so deactivate its node to hide it.
class SpaceCanvas : public ListedComponent<SpaceCanvas, Canvas> {
 public:
  SpaceCanvas();

  float unit = 0.01f;  // the size of a canvas unit, in units of the parent
  FIELDS_OF(Canvas, unit)

  void FollowCamera(const Camera* camera);

 private:
  void OnEnable() override;
  RootPlacement CalculateRootPlacement(Vec2 canvasSize) const override { return {canvasSize, toScreen_}; }

  Affine toScreen_;
};

}  // namespace Engine
