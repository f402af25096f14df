/*
 * Shows a first version of the name at once and, after a delay, updates it at regular intervals
 * until the word is fully visible.
 */
#include "hidden-object/level/tray/InvisibleInk.h"

#include "engine/canvas/Text.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

using namespace Engine;

void InvisibleInk::Write(const std::string& itemName, bool isItemAddedDuringPlay) {
  const auto timing = LetterFadeInTiming::ChooseRandomly(isItemAddedDuringPlay, Shared<Random>());
  ReportInformation("{} {} / {}", itemName, timing.delay, timing.randDuration);
  word_.emplace(itemName, timing.randDuration);
  UpdateText();
  After(timing.delay, [this] {
    steps_ = Every(InvisibleInkWord::kStepSeconds, [this] { UpdateText(); });
    // Has to follow the assignment of steps_, so that UpdateText() can stop the timer if the word
    // is already complete.
    UpdateText();
  });
}

void InvisibleInk::UpdateText() {
  Self().Get<Text>()->SetText(word_->NextFadeInStep());
  if (word_->IsFullyVisible()) steps_.Kill();
}

}  // namespace HiddenObject
