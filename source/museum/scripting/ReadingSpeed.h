#pragma once

#include <string_view>
#include <vector>

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// How fast the player reads the dialogue of one sequence, in real time.
class ReadingSpeed {
 public:
  static double Now();

  void NoteSlide(std::string_view text, double seconds);
  // Tells analytics, unless there was too little to go by.
  void Report(SequenceId sequenceId) const;

 private:
  double start_ = Now();
  int slides_ = 0, characters_ = 0;
  std::vector<double> secondsPerCharacter_;
};

}  // namespace Vantorel::Museum
