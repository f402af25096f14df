#pragma once

#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Invites the player to tell us what they think.
class FeedbackPanel : public ModalPanel {
 public:
  Action onOK;

  void Accept() { AnimateOut(onOK); }
  METHODS_OF(ModalPanel, Accept)
};

}  // namespace HiddenObject
