#pragma once

#include "engine/canvas/Widget.h"

namespace App {

// Opens the screens of the user interface, and tells what they answer.
class ScreensPage : public Engine::Widget {
 public:
  void Ask() { StartRoutine(AskAndWait()); }
  void Toast();
  void ToggleBar();
  void GoBack();
  METHODS(Ask, Toast, ToggleBar, GoBack)

 private:
  void OnStart() override;
  void OnDestroy() override;
  Engine::Routine AskAndWait();
};

}  // namespace App
