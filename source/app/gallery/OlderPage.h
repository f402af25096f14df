#pragma once

#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"

namespace App {

// Opens the forms of the museum's screens that newer ones have replaced. They work on the game's own
// services, which the page starts when it is first shown.
class OlderPage : public Engine::Widget {
 public:
  Engine::Ref<HiddenObject::GO2HUDTransferAnimator> flights;
  FIELDS(flights)

  void Donate();
  void PlayTransition();
  void Fly();
  METHODS(Donate, PlayTransition, Fly)

 private:
  void OnStart() override;
  void OnDestroy() override;
};

}  // namespace App
