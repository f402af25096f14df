#pragma once

#include <algorithm>
#include <vector>

#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// The state of the current attempt at a level, and values from earlier attempts. All code can read it, and
// change it by calling the functions below.
class LevelAttempt {
 public:
  static constexpr int kDefaultHuntAlpha = 55;

  // Resets the clock, the points of the current attempt and the extras that the player has chosen. The points
  // from earlier attempts at this level are kept.
  void BeginAttempt();
  // Resets the player's choices and the points of all attempts. The clock and playingIsEnabled() don't
  // change.
  void ResetPointsAndChoices();
  // The opacity of the coins in a treasure hunt, in percent. 0 sets the default.
  void SetTreasureHuntCoinOpacity(int percent) { huntAlpha_ = percent ? percent : kDefaultHuntAlpha; }
  int huntAlpha() const { return huntAlpha_; }

  // Extras that the player chooses on the start panel.
  void SetMaxBonusBoosterActive(bool isActive) { maxBonusActive_ = isActive; }
  void DoubleRewards() { doubleRewardsActive_ = true; }
  bool maxBonusActive() const { return maxBonusActive_; }
  bool doubleRewardsActive() const { return doubleRewardsActive_; }

  // The play mode that the boosters and the tray use. The tray is the bar that shows the things to find. This
  // mode can differ from the play mode of the level.
  void SetPlayMode(PlayMode mode) { playMode_ = mode; }
  PlayMode playMode() const { return playMode_; }

  void AllowPlay() { playingIsEnabled_ = true; }
  void StopPlay() { playingIsEnabled_ = false; }
  // Call this when the level is about to end. After that, the player can't find items or open the settings.
  void EndItemSearch();
  bool playingIsEnabled() const { return playingIsEnabled_; }
  bool lastItemFound() const { return lastItemFound_; }

  void AddPoints(int points) { gameScore_ += points; }
  void ForfeitPoints() { gameScore_ = 0; }
  int gameScore() const { return gameScore_; }

  // The time that has passed on the level's clock, in seconds. It is never negative.
  void SetElapsedSeconds(int seconds) { seconds_ = std::max(seconds, 0); }
  void AddTimeExtension() { ++timeExtensionNum_; }
  int seconds() const { return seconds_; }
  int timeExtensionNum() const { return timeExtensionNum_; }

  // The points from earlier attempts at this level, and the fraction of the required points that the player
  // has reached.
  void SetPointsOfEarlierAttempts(int points) { levelPoints_ = points; }
  void SetStarProgress(float fraction) { starProgress_ = fraction; }
  int levelPoints() const { return levelPoints_; }
  float starProgress() const { return starProgress_; }

  // The items that the next attempt at this level should not ask for again. They are avoided after the player
  // has found all requested items for the first time, if the picture contains enough other items. An item's
  // id is the id of its layer in the picture.
  void ClearItemsAvoidedInNextAttempt() { layerIDs_.clear(); }
  void AvoidItemInNextAttempt(int itemId) { layerIDs_.push_back(itemId); }
  const std::vector<int>& layerIDs() const { return layerIDs_; }

 private:
  int huntAlpha_ = kDefaultHuntAlpha;
  bool maxBonusActive_ = false, doubleRewardsActive_ = false;
  PlayMode playMode_ = PlayMode::NORMAL;
  bool playingIsEnabled_ = false, lastItemFound_ = false;
  int gameScore_ = 0, seconds_ = 0, timeExtensionNum_ = 0;
  int levelPoints_ = 0;
  float starProgress_ = 0;
  std::vector<int> layerIDs_;
};

}  // namespace HiddenObject
