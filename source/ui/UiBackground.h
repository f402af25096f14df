#pragma once

#include <vector>

#include "ui/UiLayerCanvas.h"

namespace Zelbrook::Vtui {

class UiElementInstance;
class VtUserInterface;

// What happens behind a panel: a cover dims and blocks everything there, and distractions (button bars and
// the like) give way to panels that fill the screen.
class UiBackground {
 public:
  explicit UiBackground(VtUserInterface& userInterface) : userInterface_(userInterface) {}

  void ApplyCover(UiElementInstance& panel);
  // Fades it out, or hides it at once, and leaves it to the next panel.
  void ReleaseCover(UiElementInstance& panel, bool atOnce);

  // Calls may be nested: the distractions come back when all have been undone.
  void RemoveDistractions();
  void RestoreDistractions();
  // A distraction that is closed by itself doesn't come back.
  void DropDistraction(const UiElementInstance& panel);
  void DropAllDistractions();

 private:
  UiLayerCanvas& FreeCover(Engine::Node& parent);

  VtUserInterface& userInterface_;
  std::vector<Engine::Ref<UiLayerCanvas>> covers_;
  std::vector<Engine::Ref<UiElementInstance>> hiddenDistractions_;
  int distractionDepth_ = 0;
};

}  // namespace Zelbrook::Vtui
