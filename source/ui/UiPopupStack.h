#pragma once

#include <vector>

#include "engine/base/Object.h"

namespace Zelbrook::Vtui {

class UiElementInstance;
class VtUserInterface;

// The open popups in the order in which they are drawn, and the back key that closes them from the top.
class UiPopupStack {
 public:
  explicit UiPopupStack(VtUserInterface& userInterface) : userInterface_(userInterface) {}

  void Push(UiElementInstance& panel);
  // Closes the top one.
  void Pop();
  // Closes the panel and all above it; nothing when it is not here.
  void CloseDownTo(UiElementInstance& panel);

  // Goes a step back in the top popup or closes it, or raises OnUnhandledBackButton when there is none.
  void BackButton();

  UiElementInstance* Top();
  std::vector<UiElementInstance*> FromTop();
  bool HasPanelsOpen() const { return hasPanelsOpen_; }
  void DropDestroyed();

 private:
  void UpdateHasPanelsOpen();

  VtUserInterface& userInterface_;
  std::vector<Engine::Ref<UiElementInstance>> panels_;
  bool hasPanelsOpen_ = false;
};

}  // namespace Zelbrook::Vtui
