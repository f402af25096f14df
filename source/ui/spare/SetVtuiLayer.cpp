/*
 * Sets the canvas's sorting order once and then disables the component. Until the layer and the
 * user interface are ready, OnFrame tries again every 20 frames.
 */
#include "ui/spare/SetVtuiLayer.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

void SetVtuiLayer::OnFrame() {
  constexpr long framesBetweenChecks = 20;
  if (Engine::GameClock().frame % framesBetweenChecks == 0) Check();
}

void SetVtuiLayer::Check() {
  auto* canvas = Self().Get<Engine::Canvas>();
  if (!canvas || !VtUiLayer || !VtUiLayer->Setup() || !VtUserInterface::Instance()) return;
  canvas->SetOrder(VtUiLayer->Layer() + SortModifier);
  SetEnabled(false);
}

}  // namespace Zelbrook::Vtui::inline Tools
