#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Invites the player to rate the game: in the store's own dialog or, failing that, on its page there.
// When the store does not answer at all, it stays open until the player closes it.
class RateUsPanel : public ModalPanel {
 public:
  Engine::Ref<Engine::Button> ok_btn;
  FIELDS_OF(ModalPanel, ok_btn)

  void Rate();
  METHODS_OF(ModalPanel, Rate)

 private:
  Engine::Routine Review();
};

}  // namespace HiddenObject
