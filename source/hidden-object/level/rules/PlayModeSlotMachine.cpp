#include "hidden-object/level/rules/PlayModeSlotMachine.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <span>

#include "engine/base/Json.h"

namespace HiddenObject {
namespace {

using Engine::Random;

// A slot machine selects the play mode of a hard level. Between `startLevel` and `endLevel`, harder modes are
// gradually added to it, in two tiers.
constexpr float startLevel = 8, endLevel = 120;
// The modes of a tier are added gradually, over this number of levels. The first tier begins kLevelsPerTier
// levels after `startLevel`, and the second tier 3 * kLevelsPerTier levels after `startLevel`.
constexpr float kLevelsPerTier = (endLevel - startLevel) / 6;

constexpr float kMinScrollSpeed = 1000, kSpeedPerLevel = 0.07777778f;
constexpr int kLevelWithMaxSpeed = 90;

void AddTier(std::vector<PlayMode>& modes, std::span<const PlayMode> tier, float levelsSinceStart) {
  const float size = static_cast<float>(tier.size());
  const float count = std::clamp(std::ceil(levelsSinceStart / kLevelsPerTier * size), 0.f, size);
  modes.insert(modes.end(), tier.begin(), tier.begin() + static_cast<int>(count));
}

std::vector<PlayMode> ShuffleWithoutRepetition(std::vector<PlayMode> remaining, Random& random) {
  std::vector<PlayMode> result;
  while (!remaining.empty()) {
    std::vector<PlayMode> candidates = remaining;
    if (!result.empty()) std::erase(candidates, result.back());
    result.push_back(random.Pick(candidates.empty() ? remaining : candidates));
    remaining.erase(std::ranges::find(remaining, result.back()));
  }
  return result;
}

}  // namespace

std::vector<PlayMode> GetHardPlayModes(int level, Random& random) {
  const float levelsSinceStart = static_cast<float>(level) - startLevel;
  std::vector<PlayMode> modes(Consts::DifficultPlayModes.begin(), Consts::DifficultPlayModes.end());
  AddTier(modes, Consts::VeryDifficultPlayModes, levelsSinceStart - kLevelsPerTier);
  AddTier(modes, Consts::UltraDifficultPlayModes, levelsSinceStart - 3 * kLevelsPerTier);
  const int differentModes = static_cast<int>(modes.size());
  while (modes.size() < PlayModeSlotMachine::kLines) modes.push_back(modes[random.Below(differentModes)]);
  return ShuffleWithoutRepetition(std::move(modes), random);
}

std::string DisplayName(PlayMode mode) {
  std::string name = Engine::EnumText(mode);
  std::ranges::replace(name, '_', ' ');
  for (size_t i = 1; i < name.size(); ++i) {
    if (name[i - 1] != ' ') name[i] = static_cast<char>(std::tolower(name[i]));
  }
  return name;
}

PlayModeSlotMachine::PlayModeSlotMachine(int level, float viewportHeight, Random& random)
    : random_(random),
      lineHeight_(viewportHeight / kVisibleLines),
      scrollSpeed_(kMinScrollSpeed +
                   static_cast<float>(std::min(level, kLevelWithMaxSpeed)) * kSpeedPerLevel),
      playModeSequence_(GetHardPlayModes(level, random)) {
  ShufflePlayModes();
  ShowPlayModesBeforeSpin();
}

void PlayModeSlotMachine::ShowPlayModesBeforeSpin() {
  for (int i = 0; i < kLines; ++i) {
    const int linesAboveMiddle = kLines / 2 - i;
    scrollingLines_[i] = {GetNextPlayMode(), static_cast<float>(linesAboveMiddle) * lineHeight_};
  }
  // New lines are added above the top line, so the next mode must differ from the one shown there.
  modeBesideNextLine_ = scrollingLines_.front().playMode;
}

void PlayModeSlotMachine::Scroll(float seconds) {
  for (Line& line : scrollingLines_) line.y -= scrollSpeed_ * seconds;
  // In a slow frame, several lines may leave the window at the bottom.
  while (scrollingLines_.back().y < -lineHeight_ * kLines / 2) {
    std::shift_right(scrollingLines_.begin(), scrollingLines_.end(), 1);
    scrollingLines_[0] = {GetNextPlayMode(), scrollingLines_[1].y + lineHeight_};
  }
}

PlayMode PlayModeSlotMachine::StopAtNearestPlayMode() {
  const Line selected =
      std::ranges::min(scrollingLines_, {}, [](const Line& line) { return std::abs(line.y); });
  for (Line& line : scrollingLines_) line.y -= selected.y;
  return selected.playMode;
}

void PlayModeSlotMachine::ShufflePlayModes() {
  std::vector<PlayMode>& modes = playModeSequence_;
  const int count = static_cast<int>(modes.size());
  random_.Shuffle(modes);
  for (int i = 1; i < count; ++i) {
    if (modes[i] == modes[i - 1]) std::swap(modes[i], modes[random_.Below(count)]);
  }
  if (modes[0] == modeBesideNextLine_) std::swap(modes[0], modes[random_.Between(1, count)]);
  playModeSequenceIndex_ = 0;
}

PlayMode PlayModeSlotMachine::GetNextPlayMode() {
  const auto takeNext = [this] {
    if (playModeSequenceIndex_ == playModeSequence_.size()) ShufflePlayModes();
    return playModeSequence_[playModeSequenceIndex_++];
  };
  PlayMode mode = takeNext();
  if (mode == modeBesideNextLine_) mode = takeNext();
  modeBesideNextLine_ = mode;
  return mode;
}

}  // namespace HiddenObject
