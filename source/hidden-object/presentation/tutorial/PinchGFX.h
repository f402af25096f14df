#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// An animated hand between two arrows, which shows the gesture for zooming. It bounces each time the player
// touches the screen.
class PinchGFX : public Engine::Widget {
 public:
  enum class Gesture { PINCH_IN, PINCH_OUT };

  // The pictures of both arrows must point down. showGesture turns one of them upside down.
  Engine::Ref<Engine::RectNode> hand, upArrow, downArrow;
  FIELDS(hand, upArrow, downArrow)

  // Places the hand to the right of this item, or as far to the right as the screen allows.
  void setPos2Obj(const Engine::RectNode& sceneItem);
  // Sets the position, as fractions (0 to 1) of the screen's size.
  void SetPosition(Engine::Vec2 position) { Self().SetAnchor(position); }
  void showGesture(Gesture gesture);
  // Stops the animation and hides the hand.
  void Stop();

 private:
  void OnFrame() override;

  Engine::Motion upTween_, downTween_, bounce_;
};

}  // namespace HiddenObject
