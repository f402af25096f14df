#pragma once

#include <optional>

#include "hidden-object/core/levels/Flip.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// Some play modes change the picture or the tray during a level. This class decides what is shown at first
// and when it changes.
class PlayModeSchedule {
 public:
  explicit PlayModeSchedule(PlayMode mode = PlayMode::NORMAL) : mode_(mode) {}

  PlayMode Mode() const { return mode_; }
  // Returns the mode in which the tray shows the items to find at the beginning of the level. It is NORMAL if
  // the level's play mode is MIRROR, UPSIDE_DOWN, NIGHT or RACE. Otherwise it is the play mode itself.
  PlayMode InitialDisplayModeOfItemTray() const;

  // The modes MIRROR and UPSIDE_DOWN flip the picture once. This happens when half of the items are found, or
  // when the level's clock shows the number of seconds that this function returns, whichever comes first.
  static int ElapsedSecondsWhenLevelPictureFlips(float minutesPerLevel, int secondsLeftAtFlip);
  bool WillFlipLevelPicture() const;
  bool ShouldFlipLevelPictureNow(float fractionOfItemsFound) const {
    return WillFlipLevelPicture() && fractionOfItemsFound >= 0.5f;
  }
  // Returns how to flip the picture, and marks the flip as done. Returns nullopt if it was done before or the
  // mode has no flip.
  std::optional<Flip> PopPendingLevelPictureFlip();

  // In the mode SWITCH, the tray first shows pictures, then names, and finally silhouettes. A timer makes
  // each change after this number of seconds. If the player finds items faster, the names appear after a
  // third of the items and the silhouettes after two thirds, and the timer is stopped.
  static double SecondsUntilNextTrayMode(float minutesPerLevel) { return minutesPerLevel * 60.0 / 3; }
  bool HasNextMode() const { return mode_ == PlayMode::SWITCH && switchCount_ < 2; }
  bool IsNextModeDue(float fractionOfItemsFound) const;
  std::optional<PlayMode> SwitchToNextMode();

 private:
  PlayMode mode_;
  bool hasFlipped_ = false;
  int switchCount_ = 0;
};

// Returns whether the tray shows all items as names in this mode. MIXED also has pictures, so it returns
// false.
bool IsModeWithOnlyItemNames(PlayMode mode);
// Returns the direction in which the mode flips pictures, or nullopt if it doesn't flip them.
std::optional<Flip> PictureFlipDirection(PlayMode mode);

}  // namespace HiddenObject
