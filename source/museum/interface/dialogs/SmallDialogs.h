#pragma once

#include "engine/canvas/Text.h"
#include "museum/interface/dialogs/Dialog.h"

namespace Vantorel::Museum {

// Shows the text with which it is opened. Closes immediately if there is none.
class UiMessageBox : public Dialog {
 public:
  Engine::Ref<Engine::Text> MessageText;
  FIELDS_OF(UiElementInstance, MessageText)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

// Asks the player to wait. If the screen is opened with a text, this text replaces the one in the template.
class UiWaitingController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Text> label;
  FIELDS_OF(UiElementInstance, label)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

// A button that opens another screen. It is visible while nothing in the museum needs the player's attention.
class UiScreenButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::string Screen;
  FIELDS_OF(UiElementInstance, Screen)

  // Opens the screen, unless something has begun that must not be interrupted, such as the transition into a
  // level. This can happen if two fingers press two buttons at the same time.
  void OpenScreen() {
    using namespace Zelbrook::Vtui;
    const bool mayOpenNow = PlayerActivityStack::Current().CanBegin(PlayerActivity::Screen);
    if (mayOpenNow) TriggerOpen(Screen);
  }
  METHODS_OF(UiElementInstance, OpenScreen)
};

// Shows the balance of a currency. The currency may be created later than this component.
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
