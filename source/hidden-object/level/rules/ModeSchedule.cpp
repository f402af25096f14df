#include "hidden-object/level/rules/ModeSchedule.h"

namespace HiddenObject {

using enum PlayMode;

PlayMode ModeSchedule::FirstShown() const {
  return FlipOf(mode_) || mode_ == NIGHT || mode_ == RACE ? NORMAL : mode_;
}

int ModeSchedule::FlipSecond(float minutesPerLevel, int flipAfterSeconds) {
  return Engine::RoundToInt(minutesPerLevel * 60) - flipAfterSeconds;
}

bool ModeSchedule::AwaitsFlip() const {
  return FlipOf(mode_) && !flipped_;
}

std::optional<Flip> ModeSchedule::TakeFlip() {
  return std::exchange(flipped_, true) ? std::nullopt : FlipOf(mode_);
}

bool ModeSchedule::SwitchIsDue(float foundShare) const {
  return AwaitsSwitch() && foundShare >= (switchModeIdx_ == 0 ? 0.33f : 0.66f);
}

std::optional<PlayMode> ModeSchedule::TakeSwitch() {
  if (!AwaitsSwitch()) return std::nullopt;
  return ++switchModeIdx_ == 1 ? TEXT : SHADOW;
}

bool ShowsText(PlayMode mode) {
  return mode == TEXT || mode == BACKWARD || mode == ANAGRAM || mode == INVISIBLE_INK;
}

std::optional<Flip> FlipOf(PlayMode mode) {
  if (mode == MIRROR) return Flip::HORIZONTAL;
  if (mode == UPSIDE_DOWN) return Flip::VERTICAL;
  return std::nullopt;
}

}  // namespace HiddenObject
