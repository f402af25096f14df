#pragma once

#include <vector>

#include "engine/base/Object.h"

namespace Zelbrook::Vtui {

class UiElementInstance;
class VtUserInterface;

// The open popups, the last one on top, and the back key that closes them.
class UiPopupStack {
 public:
  explicit UiPopupStack(VtUserInterface& userInterface) : userInterface_(userInterface) {}

  void Push(UiElementInstance& panel);
  // Closes the top one.
  void Pop();
  // Closes the panel and all above it; nothing when it is not here.
  void CloseDownTo(UiElementInstance& panel);

  // Closes the top popup, or raises OnUnhandledBackButton when there is none. Pressed twice in a hurry, it
  // counts once.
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
  double nextBackButton_ = 0;
};

}  // namespace Zelbrook::Vtui
