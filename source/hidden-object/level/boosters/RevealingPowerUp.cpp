#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

using namespace Engine;

namespace {

bool IsNodeOfAny(const RectNode& node, const Findables& items) {
  return std::ranges::any_of(items,
                             [&](const Ref<Findable>& item) { return item && &item->Self() == &node; });
}

}  // namespace

void RevealingPowerUp::ShowOnlyItemsToFind(const Color& background, float itemOpacity) {
  background_ = background;
  itemOpacity_ = itemOpacity;
  HideAllButItemsToFind();
}

void RevealingPowerUp::OnLateFrame() {
  if (!std::ranges::equal(currentItems_, ItemsToFind(), {}, &Ref<Findable>::Get, &Ref<Findable>::Get)) {
    HideAllButItemsToFind();
  }
}

void RevealingPowerUp::HideAllButItemsToFind() {
  currentItems_ = ItemsToFind();
  earlierAndCurrentItems_.insert(earlierAndCurrentItems_.end(), currentItems_.begin(), currentItems_.end());
  layerChanges.UndoAll();
  layerChanges.SetColor(*Scene().background, background_);
  if (RectNode* nightMask = Scene().NightMask()) layerChanges.Hide(*nightMask);
  for (const Ref<RawImage>& layer : Scene().Layers()) {
    RectNode& node = layer->Self();
    const bool isItemToFind = IsNodeOfAny(node, currentItems_);
    const bool hasBeenFound = !isItemToFind && IsNodeOfAny(node, earlierAndCurrentItems_);
    // A found item stays visible, because it may still be flying to the tray.
    if (!hasBeenFound) layerChanges.SetOpacity(node, isItemToFind ? itemOpacity_ : 0);
  }
}

}  // namespace HiddenObject
