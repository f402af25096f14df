#pragma once

#include "engine/canvas/Widget.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page opens windows and dialogs,
// and displays the player's answers.
class ScreensPage : public Engine::Widget {
 public:
  void Ask() { StartRoutine(AskSampleQuestion()); }
  void Toast();
  void ToggleBar();
  void GoBack();
  METHODS(Ask, Toast, ToggleBar, GoBack)

 private:
  void OnStart() override;
  void OnDestroy() override;
  Engine::Routine AskSampleQuestion();
};

}  // namespace App
