#pragma once

#include "museum/data/MetagameState.h"
#include "ui/UiElementInstance.h"

namespace Tools::Ui_Elements {

// A screen with an invisible button. A long press on it opens the debug panel. The screen is always open, so
// it disables the button while the museum is hidden, for example during a level.
class UiDebugPanelOpenButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Node> button;
  FIELDS_OF(UiElementInstance, button)

 private:
  void OnFrame() override { button->SetActive(Vantorel::Museum::MetagameState::Current().IsMuseumShown()); }
};

}  // namespace Tools::Ui_Elements
