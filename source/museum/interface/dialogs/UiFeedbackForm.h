#pragma once

#include "engine/canvas/TextInput.h"
#include "engine/files/Address.h"
#include "museum/interface/dialogs/Dialog.h"

namespace Vantorel::Museum {

// Sends the player's message to the settings' FeedbackAddress; without one it is kept in "feedback.txt" in
// the data folder. An opener that awaits it learns whether it was sent.
class UiFeedbackForm : public Dialog {
 public:
  Engine::Ref<Engine::TextInput> MessageText, EmailField;
  Engine::Ref<Engine::RectNode> Sending;
  FIELDS_OF(UiElementInstance, MessageText, EmailField, Sending)

  void SendFeedbackMessage();
  void CloseWithoutFeedback();
  METHODS_OF(UiElementInstance, SendFeedbackMessage, CloseWithoutFeedback)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void OnCloseAnimationComplete() override { Answer(false); }
  Engine::Routine Send(Engine::NamedValues form);
  // False when nobody was waiting.
  bool Answer(bool wasSent);
  void Say(std::string_view message);

  std::shared_ptr<Zelbrook::Utils::WaitForContinue> opener_;
};

}  // namespace Vantorel::Museum
