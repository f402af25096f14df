/*
 * Decides what a play mode shows at first and when that changes, based on the mode and on a record
 * of the changes already made. The two Pop functions update that record, so each change is handed
 * out once.
 */
#include "hidden-object/level/rules/ModeSchedule.h"

namespace HiddenObject {

using enum PlayMode;

PlayMode ModeSchedule::InitialItemDisplayMode() const {
  return PictureFlipDirection(mode_) || mode_ == NIGHT || mode_ == RACE ? NORMAL : mode_;
}

int ModeSchedule::ElapsedSecondsAtPictureFlip(float minutesPerLevel, int secondsLeftAtFlip) {
  return Engine::RoundToInt(minutesPerLevel * 60) - secondsLeftAtFlip;
}

bool ModeSchedule::IsPictureFlipPending() const {
  return PictureFlipDirection(mode_) && !hasFlipped_;
}

// Sets hasFlipped_ even in a mode without a flip, where the result is nullopt on every call.
std::optional<Flip> ModeSchedule::PopPendingPictureFlip() {
  return std::exchange(hasFlipped_, true) ? std::nullopt : PictureFlipDirection(mode_);
}

bool ModeSchedule::IsSwitchDue(float fractionOfItemsFound) const {
  return IsSwitchPending() && fractionOfItemsFound >= (switchCount_ == 0 ? 0.33f : 0.66f);
}

// The count rises before the comparison, so the first switch gives TEXT and the second SHADOW.
std::optional<PlayMode> ModeSchedule::PopNextItemDisplayMode() {
  if (!IsSwitchPending()) return std::nullopt;
  return ++switchCount_ == 1 ? TEXT : SHADOW;
}

bool ShowsItemsAsText(PlayMode mode) {
  return mode == TEXT || mode == BACKWARD || mode == ANAGRAM || mode == INVISIBLE_INK;
}

std::optional<Flip> PictureFlipDirection(PlayMode mode) {
  if (mode == MIRROR) return Flip::HORIZONTAL;
  if (mode == UPSIDE_DOWN) return Flip::VERTICAL;
  return std::nullopt;
}

}  // namespace HiddenObject
