#pragma once

#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Asks whether the player wants to send feedback about the game.
class FeedbackPanel : public ModalPanel {
 public:
  Action onOK;

  void Accept() { AnimateOut(onOK); }
  METHODS_OF(ModalPanel, Accept)
};

}  // namespace HiddenObject
