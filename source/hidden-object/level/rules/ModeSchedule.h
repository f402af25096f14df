#pragma once

#include <optional>

#include "hidden-object/core/levels/Flip.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// How a play mode begins, and when it changes in the course of a level.
class ModeSchedule {
 public:
  explicit ModeSchedule(PlayMode mode = PlayMode::NORMAL) : mode_(mode) {}

  PlayMode Mode() const { return mode_; }
  // The mode that tray and boosters obey at first.
  PlayMode FirstShown() const;

  // MIRROR and UPSIDE_DOWN flip once: when half is found, or at a time on the clock.
  static int FlipSecond(float minutesPerLevel, int flipAfterSeconds);
  bool AwaitsFlip() const;
  bool FlipIsDue(float foundShare) const { return AwaitsFlip() && foundShare >= 0.5f; }
  // None when there is no flip to come.
  std::optional<Flip> TakeFlip();

  // SWITCH goes on to names and then to silhouettes: with each third that is found, or of its time.
  static double SwitchPeriod(float minutesPerLevel) { return minutesPerLevel * 60.0 / 3; }
  bool AwaitsSwitch() const { return mode_ == PlayMode::SWITCH && switchModeIdx_ < 2; }
  bool SwitchIsDue(float foundShare) const;
  std::optional<PlayMode> TakeSwitch();

 private:
  PlayMode mode_;
  bool flipped_ = false;
  int switchModeIdx_ = 0;
};

// Whether the tray shows names in that mode.
bool ShowsText(PlayMode mode);
// How pictures are turned in it.
std::optional<Flip> FlipOf(PlayMode mode);

}  // namespace HiddenObject
