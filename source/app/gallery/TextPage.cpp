/*
 * Runs three text animations side by side, each two seconds long.
 */
#include "app/gallery/TextPage.h"

#include "engine/motion/Motion.h"
#include "engine/text/Numbers.h"

namespace App {

using namespace Engine;

void TextPage::Play() {
  // Linear easing makes the letters appear at a steady pace. The cast rounds down, so a letter
  // shows only when the count has reached it.
  Animate(*typed, 0.f, static_cast<float>(typed->CharacterCount()), 2, [this](float count) {
    typed->SetVisibleCharacters(static_cast<int>(count));
  }).Eased(Ease::Linear);
  Animate(*secret, 0.f, 1.f, 2, [this](float progress) { secret->SetReveal(progress); });
  Animate(*visitors, 0.f, 1250000.f, 2,
          [this](float count) { visitors->SetText(WithThousandsSeparators(static_cast<int64_t>(count))); });
}

}  // namespace App
