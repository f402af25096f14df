/*
 * When created, connects the close button to Dismiss and hands the list of items to an animator.
 */
#pragma once

#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/panels/CloseButton.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Explains how the player can earn stars.
class OutOfStars : public ModalPanel {
 public:
  SequenceAnimator::Items popsIns;
  Engine::Ref<CloseButton> closeBtn;
  FIELDS_OF(ModalPanel, popsIns, closeBtn)

 private:
  void OnCreate() override {
    ModalPanel::OnCreate();
    closeBtn->onClicked = [this] { Dismiss(); };
    // This animator is a temporary object, destroyed at the end of the statement.
    SequenceAnimator{popsIns};
  }
};

}  // namespace HiddenObject
