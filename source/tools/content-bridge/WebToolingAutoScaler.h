#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"

namespace Vantorel::Tooling {

// Keeps texts readable when a designer resizes the game's window beside the content tool. For this, it sets
// the reference size of the canvas on the same node. There is one reference size for tall windows and one for
// wide windows.
class WebToolingAutoScaler : public Engine::Widget {
  static constexpr int kFramesBetweenUpdates = 27;
  static constexpr Engine::Vec2 kPortrait{1080, 1920}, kLandscape{2700, 1500};
  static constexpr float kEqualWeightOfWidthAndHeight = 0.5f;

  void OnFrame() override {
    if (Engine::GameClock().frame % kFramesBetweenUpdates != 0) return;
    const Engine::Vec2 screen = Self().GetWorld().Get<Engine::Canvases>().ScreenSize();
    const Engine::Vec2 referenceSize = screen.x < screen.y ? kPortrait : kLandscape;
    Self().Get<Engine::Canvas>()->SetReferenceSize(referenceSize, kEqualWeightOfWidthAndHeight);
  }
};

}  // namespace Vantorel::Tooling
