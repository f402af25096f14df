#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Zooms the scene by two fingers or the wheel, as far as TutorialSO::zoomState allows.
class SceneZoomView : public Engine::Widget {
 public:
  float CurrentZoom() const;
  bool IsZoomed() const;
  // Glides back to the smallest zoom.
  void zoomInOnDoubleTap();
};

}  // namespace HiddenObject
