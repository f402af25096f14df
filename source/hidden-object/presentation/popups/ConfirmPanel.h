#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// A question with two buttons, one to confirm and one to cancel.
class ConfirmPanel : public ModalPanel {
 public:
  enum class ConfEnum { OK, CANCEL };

  Engine::Ref<Engine::Text> titleTxt, messageTxt, OKBtnTxt, CancelBtnTxt;
  FIELDS_OF(ModalPanel, titleTxt, messageTxt, OKBtnTxt, CancelBtnTxt)

  // Set by the code that opens the panel. The panel translates only `cancelBtnLabel`; the other texts must
  // already be translated.
  std::string title, message, actionBtnLabel, cancelBtnLabel;
  std::function<void(ConfEnum)> onClose;

  void Confirm() { CloseWithAnswer(ConfEnum::OK); }
  void Dismiss() override { CloseWithAnswer(ConfEnum::CANCEL); }
  METHODS_OF(ModalPanel, Confirm)

 protected:
  virtual void initUI() {}

 private:
  void OnStart() override;
  void CloseWithAnswer(ConfEnum okOrCancel);
};

}  // namespace HiddenObject
