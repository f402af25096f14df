#pragma once

#include "engine/base/Event.h"

namespace Vantorel::RenovationGame {

// Whether the disk takes the player's progress: Shared<SaveTrouble>(). Whoever writes it goes on trying.
class SaveTrouble {
 public:
  void NoteWrite(bool succeeded) {
    if (std::exchange(lastSucceeded_, succeeded) && !succeeded) Began.Raise();
  }

  // Once for a whole run of failures.
  Engine::Event<> Began;

 private:
  bool lastSucceeded_ = true;
};

}  // namespace Vantorel::RenovationGame
