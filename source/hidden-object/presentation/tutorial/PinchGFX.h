#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A hand between two arrows, which shows how to zoom, and anew to whoever taps instead.
class PinchGFX : public Engine::Widget {
 public:
  enum class Gesture { PINCH_IN, PINCH_OUT };

  Engine::Ref<Engine::RectNode> hand, upArrow, downArrow;  // both arrows' pictures point down
  FIELDS(hand, upArrow, downArrow)

  // To its right, as far as the screen reaches.
  void setPos2Obj(const Engine::RectNode& sceneItem);
  // As shares of the screen.
  void SetPlace(Engine::Vec2 place) { Self().SetAnchor(place); }
  void showGesture(Gesture gesture);
  // Hides it too.
  void Stop();

 private:
  void OnFrame() override;

  Engine::Motion upTween_, downTween_, stress_;
};

}  // namespace HiddenObject
