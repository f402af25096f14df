#pragma once

#include "engine/canvas/RectNode.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Tools {

// Contains all panels and their covers (the dark layers behind them), and sets their drawing order: by layer,
// and within a layer the last opened panel on top. A panel also stays below newer windows of the
// hidden-object levels, such as a store. Panels that aren't on the PlayerActivityStack, such as button bars,
// can cover these windows.
class UiLayerManager {
 public:
  // Creates the root node and stretches it over the canvas.
  explicit UiLayerManager(Engine::RectNode& canvas);

  // The parent node of all panels and of the dark covers behind them.
  Engine::RectNode& RootTransform() const { return *rootTransform_; }
  // All panels in the order in which they were opened. A reference to a destroyed panel is null.
  const std::vector<Engine::Ref<UiElementInstance>>& Panels() const { return panels_; }
  // Returns the open popups, the topmost first.
  std::vector<UiElementInstance*> PopupsFromTop() const;

  // Moves the panel and the dark cover behind it to the top of their layer.
  void OpenElement(UiElementInstance& panel);
  void RebuildSorting();
  // Fades the covers so that only the topmost one is dark. Otherwise several open panels would darken the
  // screen several times.
  void DarkenOnlyBehindTopPanel();

 private:
  Engine::Ref<Engine::RectNode> rootTransform_;
  std::vector<Engine::Ref<UiElementInstance>> panels_;
};

}  // namespace Tools
}  // namespace Zelbrook::Vtui
