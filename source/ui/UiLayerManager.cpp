#include "ui/UiLayerManager.h"

#include "ui/UiElementInstance.h"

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

void UiLayerManager::RebuildSorting() {
  int place = 0;
  for (const Node* child : rootTransform_->Children()) {
    if (auto* canvas = child->Get<UiLayerCanvas>()) canvas->SetOrder(canvas->SortValue + place++);
  }
}

}  // namespace Zelbrook::Vtui::inline Tools
