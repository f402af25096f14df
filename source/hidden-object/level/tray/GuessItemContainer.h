#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

class GuessPanelSlotItem;

// A slot of the tray, the bar with the items to find. It contains one item at a time. In some play modes, a
// long press on the slot shows an enlarged picture of the item.
class GuessItemContainer : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> paper, holder;
  std::shared_ptr<const Engine::Template> guessIMGPrefab;
  FIELDS(paper, holder, guessIMGPrefab)
  METHODS(showPreview, cancelPreview)

  // Removes the slot's current item, if there is one, and creates a new one.
  GuessPanelSlotItem& CreateItemToFind();
  GuessPanelSlotItem* Item() const { return item_.Get(); }
  // Makes the slot dark, because no further item will be shown in it.
  void Close();

  void showPreview();
  void cancelPreview() { onLetGo.Raise(); }
  Engine::Event<> onHeld, onLetGo;

 private:
  Engine::Ref<GuessPanelSlotItem> item_;
  bool closed_ = false;
};

}  // namespace HiddenObject
