#pragma once

#include "engine/scene/Component.h"
#include "ui/UiLayer.h"

namespace Zelbrook::Vtui::inline Tools {

// Moves a canvas that doesn't belong to a panel into a layer, once the layers have their sorting order.
class SetVtuiLayer : public Engine::Component {
 public:
  UiLayerRef VtUiLayer;
  int SortModifier = 0;
  FIELDS(VtUiLayer, SortModifier)

 private:
  void OnStart() override { Check(); }
  void OnFrame() override;
  void Check();
};

}  // namespace Zelbrook::Vtui::inline Tools
