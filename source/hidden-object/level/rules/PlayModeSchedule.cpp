/*
 * Tells what the item tray shows first and when the picture or the tray changes, using two
 * progress markers that only move forward. The queries leave the markers alone.
 * PopPendingLevelPictureFlip and SwitchToNextMode advance them, so a caller must use these to stop
 * a change from being reported as due again.
 */
#include "hidden-object/level/rules/PlayModeSchedule.h"

namespace HiddenObject {

using enum PlayMode;

PlayMode PlayModeSchedule::InitialDisplayModeOfItemTray() const {
  return PictureFlipDirection(mode_) || mode_ == NIGHT || mode_ == RACE ? NORMAL : mode_;
}

// For a level of 3 minutes with the flip at 60 seconds left, the result is 180 - 60 = 120.
int PlayModeSchedule::ElapsedSecondsWhenLevelPictureFlips(float minutesPerLevel, int secondsLeftAtFlip) {
  return Engine::RoundToInt(minutesPerLevel * 60) - secondsLeftAtFlip;
}

bool PlayModeSchedule::WillFlipLevelPicture() const {
  return PictureFlipDirection(mode_) && !hasFlipped_;
}

std::optional<Flip> PlayModeSchedule::PopPendingLevelPictureFlip() {
  return std::exchange(hasFlipped_, true) ? std::nullopt : PictureFlipDirection(mode_);
}

bool PlayModeSchedule::IsNextModeDue(float fractionOfItemsFound) const {
  return HasNextMode() && fractionOfItemsFound >= (switchCount_ == 0 ? 0.33f : 0.66f);
}

std::optional<PlayMode> PlayModeSchedule::SwitchToNextMode() {
  if (!HasNextMode()) return std::nullopt;
  return ++switchCount_ == 1 ? TEXT : SHADOW;
}

bool IsModeWithOnlyItemNames(PlayMode mode) {
  return mode == TEXT || mode == BACKWARD || mode == ANAGRAM || mode == INVISIBLE_INK;
}

std::optional<Flip> PictureFlipDirection(PlayMode mode) {
  if (mode == MIRROR) return Flip::HORIZONTAL;
  if (mode == UPSIDE_DOWN) return Flip::VERTICAL;
  return std::nullopt;
}

}  // namespace HiddenObject
