/*
 * Hides layers through layerChanges and repeats this from the start whenever the items to find
 * change. OnLateFrame() detects a change by comparing the current items with the stored ones, by
 * identity and order.
 */
#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

using namespace Engine;

namespace {

bool IsNodeOfAny(const RectNode& node, const Findables& items) {
  return std::ranges::any_of(items,
                             [&](const Ref<Findable>& item) { return item && &item->Self() == &node; });
}

}  // namespace

void RevealingPowerUp::ShowOnlyItemsToFind(const Color& backgroundColor, float itemOpacity) {
  backgroundColor_ = backgroundColor;
  itemOpacity_ = itemOpacity;
  HideAllButItemsToFind();
}

void RevealingPowerUp::OnLateFrame() {
  if (!std::ranges::equal(itemsToFind_, ItemsToFind(), {}, &Ref<Findable>::Get, &Ref<Findable>::Get)) {
    HideAllButItemsToFind();
  }
}

void RevealingPowerUp::UpdateItemsToFind() {
  // The old list must be saved before it is replaced. Repeated entries do no harm, as the list is
  // only searched.
  formerItemsToFind_.insert(formerItemsToFind_.end(), itemsToFind_.begin(), itemsToFind_.end());
  itemsToFind_ = ItemsToFind();
}

void RevealingPowerUp::HideAllButItemsToFind() {
  UpdateItemsToFind();
  // Without this, the next steps would record hidden layers as the normal state. It also makes
  // items that were just found fully normal again, and the loop below then leaves them alone.
  layerChanges.UndoAll();
  layerChanges.SetColor(*Scene().background, backgroundColor_);
  if (RectNode* darknessOfNightMode = Scene().NightMask()) layerChanges.Hide(*darknessOfNightMode);
  for (const Ref<RawImage>& layer : Scene().Layers()) {
    RectNode& node = layer->Self();
    if (IsNodeOfAny(node, itemsToFind_)) {
      layerChanges.SetOpacity(node, itemOpacity_);
    } else {
      const bool mayBeFlyingToTray = IsNodeOfAny(node, formerItemsToFind_);
      if (!mayBeFlyingToTray) layerChanges.SetOpacity(node, 0);
    }
  }
}

}  // namespace HiddenObject
