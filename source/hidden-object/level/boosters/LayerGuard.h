#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Graphic.h"

namespace HiddenObject {

// Every change that a booster makes to the scene goes through here, and is taken back by Restore. There is
// none that gives a layer another parent or place in the order.
class LayerGuard {
 public:
  void SetColor(Engine::Graphic& graphic, const Engine::Color& color);
  void SetOpacity(Engine::RectNode& node, float opacity);
  void Hide(Engine::Node& node);
  void Shift(Engine::RectNode& node, Engine::Vec2 distance);

  // The last change first. What has been destroyed is passed over.
  void Restore();

 private:
  template <class T, class Undo>
  void Remember(T& changed, Undo undo);

  std::vector<std::function<void()>> undo_;
};

}  // namespace HiddenObject
