#include "ui/UiLayerManager.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

using namespace Engine;

namespace {

constexpr double kSecondsToFadeCover = 0.2;

// Returns the highest sorting order that keeps the panel behind newer windows of the hidden-object levels,
// such as a store that was opened after the panel. These windows aren't UiElementInstances. The template
// "hidden-object/canvas" lists their fixed sorting orders. The order 0 is ignored: it belongs to the level
// itself and its own panels. There is no limit for a panel that isn't on the PlayerActivityStack, such as a
// button bar.
int MaxOrderBehindNewerNonPanelWindows(const UiElementInstance& panel) {
  int highestOrder = std::numeric_limits<int>::max();
  for (const Object* owner : PlayerActivityStack::Current().OwnersOfActivitiesAbove(panel)) {
    const auto* window = dynamic_cast<const Component*>(owner);
    if (!window || dynamic_cast<const UiElementInstance*>(window)) continue;
    const int windowOrder = Canvas::DrawingOrderOf(window->Self());
    if (windowOrder > 0) highestOrder = std::min(highestOrder, windowOrder - 1);
  }
  return highestOrder;
}

int BaseOrderOf(const UiElement& screen) {
  const int layerOrder = screen.Layer ? screen.Layer->Layer() : 0;
  return layerOrder + (screen.CustomSort ? screen.CustomSortAdjustment : 0);
}

// Returns whether a panel belongs below the normal panels, for example between two windows of the
// hidden-object levels. RebuildSorting doesn't raise such a panel above older panels. Otherwise the panel
// could cover the upper window.
bool IsBelowNormalPanels(int baseOrder, const VtUserInterface& userInterface) {
  const int orderOfLowestLayer = userInterface.GlobalSortModifier;
  return baseOrder < orderOfLowestLayer;
}

const Canvas* FindTopCover(const std::vector<Ref<UiElementInstance>>& panels) {
  const Canvas* topCover = nullptr;
  for (const auto& panel : panels) {
    if (!panel || !panel->IsOpen()) continue;
    const Canvas* cover = panel->IsDarkeningScreen() ? panel->Canvas() : panel->Cover();
    if (cover && (!topCover || cover->order >= topCover->order)) topCover = cover;
  }
  return topCover;
}

void FadeTowards(RectNode& picture, float targetOpacity) {
  const auto maxChange = static_cast<float>(GameClock().realDelta / kSecondsToFadeCover);
  const float oldOpacity = picture.Opacity();
  picture.SetOpacity(std::clamp(targetOpacity, oldOpacity - maxChange, oldOpacity + maxChange));
}

}  // namespace

UiLayerManager::UiLayerManager(RectNode& canvas) : rootTransform_(canvas.AddChild<RectNode>("Elements")) {
  rootTransform_->FillParent();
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
    if (canvas) canvas->Self().MoveInFrontOfSiblings();
  }
  RebuildSorting();
}

// Sets the sorting orders of all panels and of the dark covers behind them. Within a layer, newer panels are
// drawn above older ones.
void UiLayerManager::RebuildSorting() {
  const auto* userInterface = rootTransform_->GetInParents<VtUserInterface>();
  int offsetAboveOlderPanels = 0;
  for (const auto& panel : panels_) {
    if (!panel) continue;
    const int baseOrder = BaseOrderOf(*panel->Element());
    const bool keepsBaseOrder = IsBelowNormalPanels(baseOrder, *userInterface);
    const int maxOrder = MaxOrderBehindNewerNonPanelWindows(*panel);
    Canvas* const darkCoverBehindPanel = panel->Cover();
    for (Canvas* canvas : {darkCoverBehindPanel, panel->Canvas()}) {
      if (!canvas) continue;
      const int order = keepsBaseOrder ? baseOrder : baseOrder + offsetAboveOlderPanels++;
      canvas->SetOrder(std::min(order, maxOrder));
    }
  }
}

void UiLayerManager::DarkenOnlyBehindTopPanel() {
  const Canvas* topCover = FindTopCover(panels_);
  const bool areAllCoversClosing = !topCover;
  for (const auto& panel : panels_) {
    const Canvas* cover = panel ? panel->Cover() : nullptr;
    if (!cover || !cover->IsShown() || cover->Self().Children().empty()) continue;
    auto& darkPicture = static_cast<RectNode&>(*cover->Self().Children().front());
    const bool staysDark = cover == topCover || areAllCoversClosing;
    FadeTowards(darkPicture, staysDark ? 1.f : 0.f);
  }
}

}  // namespace Zelbrook::Vtui::inline Tools
