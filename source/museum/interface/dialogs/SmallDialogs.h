#pragma once

#include "engine/canvas/Text.h"
#include "museum/interface/dialogs/Dialog.h"

namespace Vantorel::Museum {

// Shows the text that it is opened with, and closes without one.
class UiMessageBox : public Dialog {
 public:
  Engine::Ref<Engine::Text> MessageText;
  FIELDS_OF(UiElementInstance, MessageText)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

// Asks the player to wait, in its own words unless it is opened with others.
class UiWaitingController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Text> label;
  FIELDS_OF(UiElementInstance, label)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

// One of the museum's lasting buttons, which opens another screen.
class UiScreenButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::string Screen;
  FIELDS_OF(UiElementInstance, Screen)

  // Two fingers may tap two buttons at once.
  void OpenScreen() {
    if (Zelbrook::Vtui::Turns::Current().IsAllowed(Zelbrook::Vtui::Asker::Screen)) TriggerOpen(Screen);
  }
  METHODS_OF(UiElementInstance, OpenScreen)
};

// Keeps a label at the balance of a currency, which may come to exist only later.
class UiBalanceText : public Engine::Widget {
 public:
  std::string TypeId;
  Engine::Ref<Engine::Text> Text;
  FIELDS(TypeId, Text)

 private:
  void OnCreate() override;
  void UpdateText();
};

}  // namespace Vantorel::Museum
