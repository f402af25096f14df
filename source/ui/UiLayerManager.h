#pragma once

#include "engine/canvas/RectNode.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Tools {

// Holds all panels and covers, and sorts them: by layer, and within a layer the one opened last on top.
class UiLayerManager {
 public:
  // Spreads the layer root over the canvas.
  explicit UiLayerManager(Engine::RectNode& canvas);

  // Below this lives every panel and cover.
  Engine::RectNode& RootTransform() const { return *rootTransform_; }

  // Puts the panel, right above its cover, on top of its layer.
  void OpenElement(UiElementInstance& panel);
  void RebuildSorting();

 private:
  Engine::Ref<Engine::RectNode> rootTransform_;
};

}  // namespace Tools
}  // namespace Zelbrook::Vtui
