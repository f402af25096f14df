#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

using namespace Engine;

namespace {

bool IsNodeOf(const RectNode& node, const Findables& items) {
  return std::ranges::any_of(items,
                             [&](const Ref<Findable>& item) { return item && &item->Self() == &node; });
}

}  // namespace

void RevealingPowerUp::ShowOnlyItemsToFind(const Color& background, float itemOpacity) {
  background_ = background;
  itemOpacity_ = itemOpacity;
  UpdateLayers();
}

void RevealingPowerUp::OnLateFrame() {
  if (!std::ranges::equal(shownItems_, ItemsToFind(), {}, &Ref<Findable>::Get, &Ref<Findable>::Get)) {
    UpdateLayers();
  }
}

void RevealingPowerUp::UpdateLayers() {
  shownItems_ = ItemsToFind();
  itemsShownSoFar_.insert(itemsShownSoFar_.end(), shownItems_.begin(), shownItems_.end());
  layerChanges.Restore();
  layerChanges.SetColor(*Scene().background, background_);
  if (RectNode* nightMask = Scene().NightMask()) layerChanges.Hide(*nightMask);
  for (const Ref<RawImage>& layer : Scene().Layers()) {
    RectNode& node = layer->Self();
    if (IsNodeOf(node, shownItems_)) {
      layerChanges.SetOpacity(node, itemOpacity_);
    } else if (!IsNodeOf(node, itemsShownSoFar_)) {
      layerChanges.SetOpacity(node, 0);
    }
  }
}

}  // namespace HiddenObject
