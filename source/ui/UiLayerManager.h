#pragma once

#include "engine/canvas/RectNode.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Tools {

// Holds all panels and covers, and draws each in its place: by layer, within a layer the one opened last on
// top, and none above a store or another window of the game's other half that has come in front of it.
class UiLayerManager {
 public:
  // Spreads the layer root over the canvas.
  explicit UiLayerManager(Engine::RectNode& canvas);

  // Below this lives every panel and cover.
  Engine::RectNode& RootTransform() const { return *rootTransform_; }
  // The one opened last at the end. Those that have been destroyed read as none.
  const std::vector<Engine::Ref<UiElementInstance>>& Panels() const { return panels_; }
  // The open ones that the back key closes.
  std::vector<UiElementInstance*> PopupsFromTop() const;

  // Puts the panel, right above its cover, on top of its layer.
  void OpenElement(UiElementInstance& panel);
  void RebuildSorting();
  // Under several panels only the topmost cover is dark.
  void ShadeOnce();

 private:
  Engine::Ref<Engine::RectNode> rootTransform_;
  std::vector<Engine::Ref<UiElementInstance>> panels_;
};

}  // namespace Tools
}  // namespace Zelbrook::Vtui
