/*
 * Fills in the panel's texts when it starts, and reports the chosen button through onClose.
 */
#include "hidden-object/presentation/popups/ConfirmPanel.h"

#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

void ConfirmPanel::OnStart() {
  titleTxt->SetText(title);
  messageTxt->SetText(message);
  OKBtnTxt->SetText(actionBtnLabel);
  CancelBtnTxt->SetText(cancelBtnLabel.empty() ? Localisation::translate("Cancel")
                                               : Localisation::translate(cancelBtnLabel));
  ModalPanel::OnStart();
  initUI();
}

void ConfirmPanel::CloseWithAnswer(ConfEnum okOrCancel) {
  // The lambda holds its own copy of onClose, so the report does not read the panel's fields.
  AnimateOut([report = onClose, okOrCancel] { CallIfSet(report, okOrCancel); });
}

}  // namespace HiddenObject
