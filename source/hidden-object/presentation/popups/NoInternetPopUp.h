#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Tells the player that there is no internet connection, and offers to retry or to quit.
class NoInternetPopUp : public ModalPanel {
 public:
  using Response = Alerts::Response;

  // If `messageToShow` is not empty, it is shown in place of the usual message. It must already be
  // translated.
  static void Open(Engine::RectNode& parent, Alerts::ResponseCallback onClose,
                   const std::string& messageToShow);

  Engine::Ref<Engine::Text> titleTxt, messageTxt;
  FIELDS_OF(ModalPanel, titleTxt, messageTxt)

  Alerts::ResponseCallback onClose;

  void Retry() { CloseAndReport(Response::RETRY); }
  void Quit() { CloseAndReport(Response::QUIT); }
  METHODS_OF(ModalPanel, Retry, Quit)

 private:
  void CloseAndReport(Response playersChoice);
};

}  // namespace HiddenObject
