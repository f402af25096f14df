#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

class GuessPanelSlotItem;

// A slot of the tray. It holds one item at a time, and shows that enlarged under a long press.
class GuessItemContainer : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> paper, holder;
  std::shared_ptr<const Engine::Template> guessIMGPrefab;
  FIELDS(paper, holder, guessIMGPrefab)
  METHODS(showPreview, cancelPreview)

  // In place of what is still there.
  GuessPanelSlotItem& NewItem();
  GuessPanelSlotItem* Item() const { return item_.Get(); }
  // Nothing more will come.
  void Close();

  void showPreview();
  void cancelPreview() { onLetGo.Raise(); }
  Engine::Event<> onHeld, onLetGo;

 private:
  Engine::Ref<GuessPanelSlotItem> item_;
  bool closed_ = false;
};

}  // namespace HiddenObject
