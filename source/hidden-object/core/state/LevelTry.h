#pragma once

#include <algorithm>
#include <vector>

#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// How the try at a level stands, and what it has inherited from the tries before. Anybody may look; it
// changes only by the deeds below.
class LevelTry {
 public:
  static constexpr int kDefaultHuntAlpha = 55;

  // Forgets the last try, but not what is carried over.
  void BeginTry();
  // Forgets the choices and points of all tries. Clock and permission to play stay as they are.
  void ForgetTries();
  // Opacity of hidden coins, in percent; 0 stands for the usual one.
  void SetHuntAlpha(int percent) { huntAlpha_ = percent ? percent : kDefaultHuntAlpha; }
  int huntAlpha() const { return huntAlpha_; }

  // Chosen at the start panel.
  void ChooseMaxBonus(bool on) { maxBonusActive_ = on; }
  void DoubleRewards() { doubleRewardsActive_ = true; }
  bool maxBonusActive() const { return maxBonusActive_; }
  bool doubleRewardsActive() const { return doubleRewardsActive_; }

  // The mode that tray and boosters obey at present, which is not always the one that the level began in.
  void ShowMode(PlayMode mode) { playMode_ = mode; }
  PlayMode playMode() const { return playMode_; }

  void AllowPlay() { playingIsEnabled_ = true; }
  void StopPlay() { playingIsEnabled_ = false; }
  // The level is about to end: no finds and no settings any more.
  void EndSearch();
  bool playingIsEnabled() const { return playingIsEnabled_; }
  bool lastItemFound() const { return lastItemFound_; }

  void AddPoints(int points) { gameScore_ += points; }
  void ForfeitPoints() { gameScore_ = 0; }
  int gameScore() const { return gameScore_; }

  // The level's clock never shows less than 0.
  void SetSeconds(int seconds) { seconds_ = std::max(seconds, 0); }
  void ExtendTime() { ++timeExtensionNum_; }
  int seconds() const { return seconds_; }
  int timeExtensionNum() const { return timeExtensionNum_; }

  // From earlier tries of this level: their points, and the share of the level's points that is reached.
  void CarryPoints(int points) { levelPoints_ = points; }
  void SetStarProgress(float share) { starProgress_ = share; }
  int levelPoints() const { return levelPoints_; }
  float starProgress() const { return starProgress_; }

  // The things that the first try of this level asked for, which later ones avoid.
  void ForgetAskedFor() { layerIDs_.clear(); }
  void NoteAskedFor(int layerId) { layerIDs_.push_back(layerId); }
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
