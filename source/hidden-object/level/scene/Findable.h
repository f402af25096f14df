#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Something that the player can find by tapping it: an item in the picture, or a coin of a coin hunt. It
// doesn't listen to touches itself. SceneTaps decides which object a tap has hit, and calls its function
// HandleTap().
class Findable : public Engine::Widget {
 public:
  Engine::Event<> onFound;

  // The area of the screen in which a tap finds this object.
  virtual Engine::Rect HitRect() const { return Self().ScreenRect(); }
  virtual bool IsTappable() const { return true; }
  virtual void HandleTap() = 0;

  virtual void ShowHintAnimation() = 0;
  virtual void StopHintAnimation() = 0;
  // Called when the scanner booster, a line that moves over the picture, reaches this object. The line needs
  // `duration` seconds to pass the object.
  virtual void ShowScannerEffect(float duration) = 0;
};

using Findables = std::vector<Engine::Ref<Findable>>;

}  // namespace HiddenObject
