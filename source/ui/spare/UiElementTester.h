#pragma once

#include "engine/scene/Component.h"
#include "ui/UiDefinitions.h"

namespace Zelbrook::Vtui::inline Tools {

// Opens and closes one screen, to test it by hand.
class UiElementTester : public Engine::Component {
 public:
  UiElementRef Element;
  FIELDS(Element)

  void Open();
  void Close();
  METHODS(Open, Close)
};

}  // namespace Zelbrook::Vtui::inline Tools
