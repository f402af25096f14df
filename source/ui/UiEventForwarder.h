#pragma once

#include "engine/scene/Component.h"

namespace Zelbrook::Vtui::inline Tools {

// Lets templates open and close screens from their events:
//
//   "onClick": "UiEventForwarder.OpenUiElement(Settings)"
class UiEventForwarder : public Engine::Component {
 public:
  void OpenUiElement(std::string screenName);
  void CloseUiElement(std::string screenName);
  METHODS(OpenUiElement, CloseUiElement)
};

}  // namespace Zelbrook::Vtui::inline Tools
