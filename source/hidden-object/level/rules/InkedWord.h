#pragma once

#include <string>
#include <vector>

#include "engine/base/Random.h"

namespace HiddenObject {

// One letter of a name in invisible ink.
struct IILetter {
  std::string str;
  bool active = false;  // it fades in
  bool first = false, last = false;

  // As markup, when the ink has that opacity, 0 to 255.
  std::string val(float value) const;
};

// A name of which every second inner letter is missing at first, and comes out step by step.
class InkedWord {
 public:
  static constexpr double kStepSeconds = 0.2;

  struct Timing {
    int delay = 0, randDuration = 1;  // seconds

    // What comes into the tray later is quicker.
    static Timing Draw(bool spawnedNew, Engine::Random& random);
  };

  InkedWord(const std::string& name, int seconds);

  // The markup to show now; the next call gives that of the next step.
  std::string Step();
  bool IsFinished() const { return hexAlpha_ >= 256; }

 private:
  std::vector<IILetter> wordArr_;
  int hexAlpha_ = 0, increment_;
};

}  // namespace HiddenObject
