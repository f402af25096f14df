#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Graphic.h"

namespace HiddenObject {

// Boosters use this class to change the layers of a level's picture. It remembers each change, so that
// UndoAll() can undo them all. It can't move a layer to another parent or change the order of the layers.
class UndoableLayerChanges {
 public:
  void SetColor(Engine::Graphic& graphic, const Engine::Color& color);
  void SetOpacity(Engine::RectNode& node, float opacity);
  void Hide(Engine::Node& node);
  void Shift(Engine::RectNode& node, Engine::Vec2 distance);

  // Undoes all changes, beginning with the last one. Skips objects that were destroyed in the meantime.
  void UndoAll();

 private:
  template <class T, class Undo>
  void AddUndoStep(T& changed, Undo undo);

  std::vector<std::function<void()>> undo_;
};

}  // namespace HiddenObject
