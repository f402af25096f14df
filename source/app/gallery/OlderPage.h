#pragma once

#include "engine/canvas/Widget.h"

namespace App {

// Opens the forms of the museum's screens that newer ones have replaced. They work on the game's own
// services, which the page starts when it is first shown.
class OlderPage : public Engine::Widget {
 public:
  void Donate();
  void PlayTransition();
  METHODS(Donate, PlayTransition)

 private:
  void OnStart() override;
  void OnDestroy() override;
};

}  // namespace App
