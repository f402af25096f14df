#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// The modes that a hard level may be played in, at least seven with repeats, mixed. Later levels get harder
// ones.
std::vector<PlayMode> GetHardPlayModes(int level, Engine::Random& random);

// UPSIDE_DOWN is "Upside Down".
std::string DisplayName(PlayMode mode);

// A column of mode names that runs downwards through a window five lines high.
class HardModeReel {
 public:
  static constexpr int kVisibleLines = 5, kLines = 7;

  struct Line {
    PlayMode playMode = PlayMode::NORMAL;
    float y = 0;  // above the middle of the window
  };

  HardModeReel(int level, float viewportHeight, Engine::Random& random);

  // The top one first.
  const std::array<Line, kLines>& Lines() const { return activeLines_; }
  float LineHeight() const { return lineHeight_; }

  void Scroll(float seconds);
  // Brings the line that is nearest to the middle right onto it, and returns its mode.
  PlayMode Snap();
  // Names the middle line.
  void ShowInMiddle(PlayMode mode) { activeLines_[kLines / 2].playMode = mode; }

 private:
  void Reshuffle();
  PlayMode GetNextPlayMode();

  Engine::Random& random_;
  float lineHeight_, scrollSpeed_;
  std::vector<PlayMode> playModeSequence_;
  size_t playModeSequenceIndex_ = 0;
  std::optional<PlayMode> lastAssignedPlayMode_;
  std::array<Line, kLines> activeLines_;
};

}  // namespace HiddenObject
