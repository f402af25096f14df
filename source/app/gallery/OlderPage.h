#pragma once

#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"

namespace App {

// A page of the gallery, which shows developers what the user interface can do. This page contains screens
// and animations that newer ones have replaced, or that players rarely see. They need the game's services, so
// the page starts these when it is opened for the first time.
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
