/*
 * Holds one item of the tray at a time and reports long presses through events.
 */
#include "hidden-object/level/tray/GuessItemContainer.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/tray/GuessPanelSlotItem.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Color kClosedSlotColor{0.36f, 0.24f, 0.16f, 1};

}  // namespace

GuessPanelSlotItem& GuessItemContainer::CreateItemToFind() {
  if (item_) item_->DestroyAll();
  item_ = guessIMGPrefab->Copy<GuessPanelSlotItem>(*holder);
  return *item_;
}

void GuessItemContainer::Close() {
  // The tray may close the same slot repeatedly; only the first call starts the tint.
  if (!std::exchange(closed_, true)) TintTo(*paper, kClosedSlotColor, 0.5).Delay(0.3);
}

void GuessItemContainer::showPreview() {
  // Listeners may rely on Item() not being null.
  if (item_) onHeld.Raise();
}

}  // namespace HiddenObject
