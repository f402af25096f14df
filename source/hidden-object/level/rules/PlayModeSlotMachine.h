#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// Returns the play modes from which the slot machine selects the mode of a hard level, in random order. In
// higher levels, harder modes are added to the easier ones. There are at least seven entries, so some modes
// may occur more than once.
std::vector<PlayMode> GetHardPlayModes(int level, Engine::Random& random);

// Returns the English name of the mode: UPSIDE_DOWN becomes "Upside Down".
std::string DisplayName(PlayMode mode);

struct PlayModeLine {
  PlayMode playMode = PlayMode::NORMAL;
  float y = 0;  // distance above the middle of the slot machine's window
};

// The slot machine that selects the play mode of a hard level. The names of modes scroll down through a
// window that shows five lines.
class PlayModeSlotMachine {
 public:
  static constexpr int kVisibleLines = 5, kLines = 7;
  using Line = PlayModeLine;

  PlayModeSlotMachine(int level, float viewportHeight, Engine::Random& random);

  // The lines with the names of play modes, from top to bottom.
  const std::array<Line, kLines>& LinesWithPlayModes() const { return scrollingLines_; }
  float LineHeight() const { return lineHeight_; }

  void Scroll(float seconds);
  // Selects the play mode whose name is nearest to the middle of the slot machine, and moves the list so that
  // this name is exactly in the middle. Returns the mode.
  PlayMode StopAtNearestPlayMode();
  // Replaces the mode of the middle line.
  void ReplaceModeInMiddleLine(PlayMode newMode) { scrollingLines_[kLines / 2].playMode = newMode; }

 private:
  void ShufflePlayModes();
  void ShowPlayModesBeforeSpin();
  PlayMode GetNextPlayMode();

  Engine::Random& random_;
  float lineHeight_, scrollSpeed_;
  std::vector<PlayMode> playModeSequence_;
  size_t playModeSequenceIndex_ = 0;
  std::optional<PlayMode> modeBesideNextLine_;
  std::array<Line, kLines> scrollingLines_;
};

}  // namespace HiddenObject
