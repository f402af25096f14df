#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// There is no connection: try again, or leave.
class NoInternetPopUp : public ModalPanel {
 public:
  using Response = Alerts::Response;

  // Another problem, already translated, is told in place of the usual words.
  static void Open(Engine::RectNode& parent, Alerts::ResponseCallback onClose, const std::string& problem);

  Engine::Ref<Engine::Text> titleTxt, messageTxt;
  FIELDS_OF(ModalPanel, titleTxt, messageTxt)

  Alerts::ResponseCallback onClose;

  void Retry() { Answer(Response::RETRY); }
  void Quit() { Answer(Response::QUIT); }
  METHODS_OF(ModalPanel, Retry, Quit)

 private:
  void Answer(Response action);
};

}  // namespace HiddenObject
