#pragma once

#include "engine/scene/Component.h"
#include "ui/UiLayer.h"

namespace Zelbrook::Vtui::inline Tools {

// Puts a canvas that is no panel into a layer, as soon as the user interface has sorted its layers.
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
