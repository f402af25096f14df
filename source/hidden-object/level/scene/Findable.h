#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Something in the scene that a tap can find: an item of the tray, or a coin of a hunt. It takes no touches
// itself; the level judges each tap once and tells the one that was meant.
class Findable : public Engine::Widget {
 public:
  Engine::Event<> onFound;

  // Where on the screen a tap counts for it.
  virtual Engine::Rect HitRect() const { return Self().ScreenRect(); }
  virtual bool IsTappable() const { return true; }
  virtual void Tapped() = 0;

  virtual void ShowHintAnimation() = 0;
  virtual void StopHintAnimation() = 0;
  // The scanner's line takes that many seconds to cross it.
  virtual void ShowScannerEffect(float duration) = 0;
};

using Findables = std::vector<Engine::Ref<Findable>>;

}  // namespace HiddenObject
