#pragma once

#include <string>
#include <vector>

#include "engine/base/Random.h"

namespace HiddenObject {

// Text with tags that set the opacity of letters.
using MarkupText = std::string;

// One letter of an item's name in the play mode INVISIBLE_INK.
struct IILetter {
  std::string str;
  bool active = false;  // true if the letter is invisible at first and fades in
  bool first = false, last = false;

  // Returns the letter as markup text. If the letter fades in, its opacity is `fadeInOpacity` (0 to 255). All
  // other letters are completely visible.
  MarkupText val(float fadeInOpacity) const;
};

struct LetterFadeInTiming {
  // Seconds until the letters begin to fade in, and seconds that the fading takes.
  int delay = 0, randDuration = 1;

  // Returns random times. They are usually shorter for items that enter the tray during play
  // (`isItemAddedDuringPlay`) than for those that are there at the beginning.
  static LetterFadeInTiming ChooseRandomly(bool isItemAddedDuringPlay, Engine::Random& random);
};

// An item's name in which every second letter is invisible at first and fades in step by step. The first and
// the last letter are always visible.
class InvisibleInkWord {
 public:
  static constexpr double kStepSeconds = 0.2;

  InvisibleInkWord(const std::string& name, int fadeInSeconds);

  // Returns the markup text to show now, and advances to the next step.
  MarkupText NextFadeInStep();
  bool IsFullyVisible() const { return hexAlpha_ >= 256; }

 private:
  std::vector<IILetter> wordArr_;
  int hexAlpha_ = 0, alphaPerStep_;
};

}  // namespace HiddenObject
