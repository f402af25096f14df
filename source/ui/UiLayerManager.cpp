#include "ui/UiLayerManager.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

using namespace Engine;

UiLayerManager::UiLayerManager(RectNode& canvas) : rootTransform_(canvas.AddChild<RectNode>("Elements")) {
  rootTransform_->Fill();
}

void UiLayerManager::OpenElement(UiElementInstance& panel) {
  const UiElement& element = *panel.Element();
  const int layer = element.Layer ? element.Layer->Layer() : 0;
  for (UiLayerCanvas* canvas : {panel.Cover(), panel.Canvas()}) {
    if (!canvas) continue;
    canvas->Self().MoveToEnd();
    canvas->SortValue = layer + (element.CustomSort ? element.CustomSortAdjustment : 0);
  }
  RebuildSorting();
}

// A panel that is sorted beneath the lowest layer lies among the game's other canvases, and keeps its exact
// order.
void UiLayerManager::RebuildSorting() {
  const int lowest = rootTransform_->GetInParents<VtUserInterface>()->GlobalSortModifier;
  int place = 0;
  for (const Node* child : rootTransform_->Children()) {
    auto* canvas = child->Get<UiLayerCanvas>();
    if (canvas) canvas->SetOrder(canvas->SortValue + (canvas->SortValue < lowest ? 0 : place++));
  }
}

}  // namespace Zelbrook::Vtui::inline Tools
