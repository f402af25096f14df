#include "ui/UiLayerManager.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

using namespace Engine;

constexpr int kRightBeneathStores = 9;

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
// order. "hidden-object/canvas" has the order of them all.
void UiLayerManager::RebuildSorting() {
  const int lowest = rootTransform_->GetInParents<VtUserInterface>()->GlobalSortModifier;
  int place = 0;
  for (const Node* child : rootTransform_->Children()) {
    auto* canvas = child->Get<UiLayerCanvas>();
    if (!canvas) continue;
    const int order = canvas->SortValue + (canvas->SortValue < lowest ? 0 : place++);
    canvas->SetOrder(canvas->IsSunken ? std::min(order, kRightBeneathStores) : order);
  }
}

}  // namespace Zelbrook::Vtui::inline Tools
