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

  // Under several panels only the topmost cover is dark.
  void ShadeOnce();

  // Shows those distractions that are wanted and in nobody's way. Nothing is remembered: it follows from the
  // open panels and from who has the player.
  void ArrangeDistractions();
  // For those who are no panels. Calls may be nested.
  void RemoveDistractions();
  void RestoreDistractions();

 private:
  UiLayerCanvas& FreeCover(Engine::Node& parent);
  bool IsInTheWay(const UiElementInstance& distraction) const;

  VtUserInterface& userInterface_;
  std::vector<Engine::Ref<UiLayerCanvas>> covers_;
  int distractionDepth_ = 0;
};

}  // namespace Zelbrook::Vtui
