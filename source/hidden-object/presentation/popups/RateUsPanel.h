#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Calls back unless the store could not be asked. The location is for the reports.
Engine::Routine AskForReview(std::string location, std::function<void()> onAsked = {});

// Invites the player to rate the game: in the store's own dialog or, failing that, on its page there.
// When the store does not answer at all, it stays open until the player closes it.
class RateUsPanel : public ModalPanel {
 public:
  Engine::Ref<Engine::Button> ok_btn;
  FIELDS_OF(ModalPanel, ok_btn)

  void Rate();
  METHODS_OF(ModalPanel, Rate)
};

}  // namespace HiddenObject
