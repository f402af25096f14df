#pragma once

#include "engine/base/Event.h"

namespace Vantorel::RenovationGame {

// Reports when the player's progress can't be written to the disk, for example because it is full. Use it as
// Shared<SaveTrouble>(). The code that writes the save reports each attempt here and continues to try.
class SaveTrouble {
 public:
  void ReportWriteResult(bool succeeded) {
    if (std::exchange(lastSucceeded_, succeeded) && !succeeded) Began.Raise();
  }

  // Raised at the first failure, and again only after a successful write and another failure.
  Engine::Event<> Began;

 private:
  bool lastSucceeded_ = true;
};

}  // namespace Vantorel::RenovationGame
