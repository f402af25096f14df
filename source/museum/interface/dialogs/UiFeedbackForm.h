#pragma once

#include "engine/canvas/TextInput.h"
#include "engine/files/Address.h"
#include "museum/interface/dialogs/Dialog.h"

namespace Vantorel::Museum {

// A form for feedback. The message is sent to the setting FeedbackAddress. If this is empty, the message is
// added to the file "feedback.txt" in the data folder. Code that opens the form with a UiAwaitContinueIntent
// is told whether the message was sent.
class UiFeedbackForm : public Dialog {
 public:
  Engine::Ref<Engine::TextInput> MessageText, EmailField;
  Engine::Ref<Engine::RectNode> Sending;
  FIELDS_OF(UiElementInstance, MessageText, EmailField, Sending)

  void SendFeedbackMessage();
  void CloseWithoutFeedback();
  METHODS_OF(UiElementInstance, SendFeedbackMessage, CloseWithoutFeedback)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCloseAnimationComplete() override { ReportToCaller(/*wasFeedbackSent=*/false); }
  Engine::Routine Send(Engine::NamedValues form);
  void CloseAndThankPlayer();
  // Tells the code that has opened the form whether the message was sent, if it is waiting for this.
  void ReportToCaller(bool wasFeedbackSent);
  void ShowMessage(std::string_view message);

  std::shared_ptr<Zelbrook::Utils::WaitForContinue> caller_;
};

}  // namespace Vantorel::Museum
