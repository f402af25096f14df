#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/space/Camera.h"

namespace Engine {

// A canvas that hangs in the world, for labels and speech bubbles: put it on a rectangle whose parent is a
// node in space, and its pivot stands at that node. It faces the camera, and nothing in the world hides it;
// by default it lies beneath all screens and takes no touches. It shows itself while there is a camera, so
// hide it by its node.
class SpaceCanvas : public OnRoster<SpaceCanvas, Canvas> {
 public:
  SpaceCanvas();

  float unit = 0.01f;  // one unit of the canvas in those of its parent
  FIELDS_OF(Canvas, unit)

  void Follow(const Camera* camera);

 private:
  void OnEnable() override;
  RootPlacement PlaceRoot(Vec2 ownSize) const override { return {ownSize, toScreen_}; }

  Affine toScreen_;
};

}  // namespace Engine
