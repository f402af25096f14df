#pragma once

#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// There is no connection: try again, or leave.
class NoInternetPopUp : public ModalPanel {
 public:
  enum class Response { RETRY, QUIT };

  std::function<void(Response)> onClose;

  void Retry() { Answer(Response::RETRY); }
  void Quit() { Answer(Response::QUIT); }
  METHODS_OF(ModalPanel, Retry, Quit)

 private:
  void Answer(Response action) {
    AnimateOut([report = onClose, action] { CallIfSet(report, action); });
  }
};

}  // namespace HiddenObject
