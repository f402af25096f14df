#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// A question with an action and a way out.
class ConfirmPanel : public ModalPanel {
 public:
  enum class ConfEnum { OK, CANCEL };

  Engine::Ref<Engine::Text> titleTxt, messageTxt, OKBtnTxt, CancelBtnTxt;
  FIELDS_OF(ModalPanel, titleTxt, messageTxt, OKBtnTxt, CancelBtnTxt)

  // Set by whoever opens it. Only the last of the texts is translated here.
  std::string title, message, actionBtnLabel, cancelBtnLabel;
  std::function<void(ConfEnum)> onClose;

  void Confirm() { Answer(ConfEnum::OK); }
  void Dismiss() override { Answer(ConfEnum::CANCEL); }
  METHODS_OF(ModalPanel, Confirm)

 protected:
  virtual void initUI() {}

 private:
  void OnStart() override;
  void Answer(ConfEnum action);
};

}  // namespace HiddenObject
