#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// A title and a message, to be read and closed.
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
