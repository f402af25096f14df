#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// A pop-up with a title and a message, which the player can only close.
class AlertPanel : public ModalPanel {
 public:
  Engine::Ref<Engine::Text> titleTxt, messageTxt;
  FIELDS_OF(ModalPanel, titleTxt, messageTxt)

  std::string title, message;

 private:
  void OnStart() override {
    titleTxt->SetText(title);
    messageTxt->SetText(message);
    ModalPanel::OnStart();
  }
};

}  // namespace HiddenObject
