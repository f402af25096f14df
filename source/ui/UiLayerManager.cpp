#include "ui/UiLayerManager.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

using namespace Engine;

namespace {

constexpr double kSecondsToFadeCover = 0.2;

// Returns the highest sorting order at which the panel stays below the windows of the hidden-object half that
// were opened after it. The template "hidden-object/canvas" lists the order of those windows; the level
// itself is at 0.
int RightBelowOthersInFrontOf(const UiElementInstance& panel) {
  int order = std::numeric_limits<int>::max();
  for (const Object* holder : Turns::Current().TakenAfter(panel)) {
    const auto* window = dynamic_cast<const Component*>(holder);
    if (!window || dynamic_cast<const UiElementInstance*>(window)) continue;
    if (const int its = Canvas::OrderOf(window->Self()); its > 0) order = std::min(order, its - 1);
  }
  return order;
}

}  // namespace

UiLayerManager::UiLayerManager(RectNode& canvas) : rootTransform_(canvas.AddChild<RectNode>("Elements")) {
  rootTransform_->Fill();
}

std::vector<UiElementInstance*> UiLayerManager::PopupsFromTop() const {
  std::vector<UiElementInstance*> popups;
  for (const auto& panel : panels_ | std::views::reverse) {
    if (panel && panel->IsOpen() && panel->Element()->Dismissible) popups.push_back(panel.Get());
  }
  std::ranges::stable_sort(popups, std::greater(), [](const auto* popup) { return popup->Canvas()->order; });
  return popups;
}

void UiLayerManager::OpenElement(UiElementInstance& panel) {
  std::erase_if(panels_, [&](const auto& other) { return !other || other == &panel; });
  panels_.push_back(panel);
  for (Canvas* canvas : {panel.Cover(), panel.Canvas()}) {
    if (canvas) canvas->Self().MoveToEnd();
  }
  RebuildSorting();
}

// A panel with a sorting order below the lowest layer is placed between canvases of the hidden-object half.
// It gets exactly the order that its definition asks for.
void UiLayerManager::RebuildSorting() {
  const int lowest = rootTransform_->GetInParents<VtUserInterface>()->GlobalSortModifier;
  int canvasesBelow = 0;
  for (const auto& panel : panels_) {
    if (!panel) continue;
    const UiElement& element = *panel->Element();
    const int order = (element.Layer ? element.Layer->Layer() : 0) +
                      (element.CustomSort ? element.CustomSortAdjustment : 0);
    const bool isBelowAllLayers = order < lowest;
    const int highest = RightBelowOthersInFrontOf(*panel);
    for (Canvas* canvas : {panel->Cover(), panel->Canvas()}) {
      if (canvas) canvas->SetOrder(std::min(isBelowAllLayers ? order : order + canvasesBelow++, highest));
    }
  }
}

void UiLayerManager::ShowOnlyTopCover() {
  const Canvas* top = nullptr;
  for (const auto& panel : panels_) {
    if (!panel || !panel->IsOpen()) continue;
    const Canvas* cover = panel->IsDarkeningScreen() ? panel->Canvas() : panel->Cover();
    if (cover && (!top || cover->order >= top->order)) top = cover;
  }
  const auto maxChange = static_cast<float>(GameClock().realDelta / kSecondsToFadeCover);
  for (const auto& panel : panels_) {
    const Canvas* cover = panel ? panel->Cover() : nullptr;
    if (!cover || !cover->IsShown() || cover->Self().Children().empty()) continue;
    auto& picture = static_cast<RectNode&>(*cover->Self().Children().front());
    const float targetOpacity = !top || cover == top ? 1 : 0;
    picture.SetOpacity(
        std::clamp(targetOpacity, picture.Opacity() - maxChange, picture.Opacity() + maxChange));
  }
}

}  // namespace Zelbrook::Vtui::inline Tools
