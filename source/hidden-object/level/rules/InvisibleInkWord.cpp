/*
 * Builds a name as markup in which some letters fade in. The constructor marks these letters, and
 * each call of NextFadeInStep() renders the whole name and then raises the opacity, so the caller
 * must call it once per kStepSeconds.
 */
#include "hidden-object/level/rules/InvisibleInkWord.h"

#include <fmt/format.h>

#include "engine/base/Maths.h"
#include "engine/base/Utf8.h"
#include "engine/motion/Curve.h"

namespace HiddenObject {

using namespace Engine;

MarkupText IILetter::val(float fadeInOpacity) const {
  if (first) return str;
  return fmt::format("<alpha=#{:02X}>{}", active && !last ? RoundToInt(fadeInOpacity) : 255, str);
}

LetterFadeInTiming LetterFadeInTiming::ChooseRandomly(bool isItemAddedDuringPlay, Random& random) {
  if (isItemAddedDuringPlay) return {random.Between(2, 10), random.Between(8, 20)};
  return {random.Between(8, 20), random.Between(10, 25)};
}

// With 10 seconds, a step adds 5 (5.1 rounded), so the value reaches 260 after 52 steps.
InvisibleInkWord::InvisibleInkWord(const std::string& name, int fadeInSeconds)
    : alphaPerStep_(RoundToInt(static_cast<float>(255.0 / fadeInSeconds * kStepSeconds))) {
  const auto letters = Characters(name);
  for (size_t i = 0; i < letters.size(); ++i) {
    // In a name of four letters only the second one fades in, because the fourth is the last.
    const bool last = i + 1 == letters.size();
    wordArr_.push_back({letters[i], i % 2 == 1 && !last, i == 0, last});
  }
}

MarkupText InvisibleInkWord::NextFadeInStep() {
  const float opacity = 255 * Evaluate(Ease::QuadEaseOut, static_cast<float>(std::min(hexAlpha_, 255)) / 255);
  MarkupText text;
  for (const IILetter& letter : wordArr_) text += letter.val(opacity);
  hexAlpha_ += alphaPerStep_;
  return text;
}

}  // namespace HiddenObject
