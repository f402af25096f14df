#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

using namespace Engine;

namespace {

bool IsAmong(const RectNode& node, const Findables& items) {
  return std::ranges::any_of(items,
                             [&](const Ref<Findable>& item) { return item && &item->Self() == &node; });
}

}  // namespace

void RevealingPowerUp::Reveal(const Color& background, float itemOpacity) {
  background_ = background;
  itemOpacity_ = itemOpacity;
  Paint();
}

void RevealingPowerUp::OnLateFrame() {
  if (!std::ranges::equal(items_, ItemsToFind(), {}, &Ref<Findable>::Get, &Ref<Findable>::Get)) {
    Paint();
  }
}

void RevealingPowerUp::Paint() {
  items_ = ItemsToFind();
  revealed_.insert(revealed_.end(), items_.begin(), items_.end());
  guard.Restore();
  guard.SetColor(*Scene().background, background_);
  if (RectNode* nightMask = Scene().NightMask()) guard.Hide(*nightMask);
  for (const Ref<RawImage>& layer : Scene().Layers()) {
    RectNode& node = layer->Self();
    if (IsAmong(node, items_)) {
      guard.SetOpacity(node, itemOpacity_);
    } else if (!IsAmong(node, revealed_)) {
      guard.SetOpacity(node, 0);
    }
  }
}

}  // namespace HiddenObject
