#pragma once

#include "museum/data/MetagameState.h"
#include "ui/UiElementInstance.h"

namespace Tools::Ui_Elements {

// The screen that carries the unseen LongPressButton which opens the debug panel. It stays open for good, so
// it keeps the button out of the way of levels.
class UiDebugPanelOpenButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Node> button;
  FIELDS_OF(UiElementInstance, button)

 private:
  void OnFrame() override { button->SetActive(Vantorel::Museum::MetagameState::Current().IsShown()); }
};

}  // namespace Tools::Ui_Elements
