#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/LevelAttempt.h"
#include "hidden-object/core/state/PlayerActivityFlag.h"

namespace HiddenObject {

// The state that all parts of a level share: the current attempt, and what is visible on the screen. The
// object still exists when the level has been left. Get it with Shared<GameSO>().
struct GameSO : LevelAttempt {
  // The level is paused while one of the following four flags is set.
  PlayerActivityFlag showingPopUp{PlayerActivityFlag::PlayerActivity::PopUp},
      showingPanel{PlayerActivityFlag::PlayerActivity::Panel},
      showingStore{PlayerActivityFlag::PlayerActivity::Store};
  PlayerActivityFlag showingAd{PlayerActivityFlag::PlayerActivity::Advertisement};
  PlayerActivityFlag powerupActive{
      PlayerActivityFlag::PlayerActivity::Booster};  // set while a booster is working
  // Set while a level begins or is left, when no window may open.
  PlayerActivityFlag gameTransitioning{PlayerActivityFlag::PlayerActivity::Passage};
  bool HUDVisible = false;
  bool standaloneMode = false;  // true if the game runs without the museum
  bool energyStoreUsed = false;
  bool quickSolveOn = false;  // for developers: each tap finds an item
  bool quickDebug = false;    // for developers: short levels without the first tutorial

  bool IsLevelPaused() const { return showingPopUp || showingPanel || showingStore || showingAd; }
  void resetAll();
};

// The number of items that the player has found in the level, and the number to find. Get this object with
// Shared<TotalAndFoundSO>().
struct TotalAndFoundSO {
  int found = 0, total = 6;

  int getIntValue() const { return found; }
  float FractionOfItemsFound() const {
    return total > 0 ? static_cast<float>(found) / static_cast<float>(total) : 0;
  }
};

// The state of the energy display. Get it with Shared<EnergySO>().
struct EnergySO {
  std::string timeStr;  // the time until the next energy point, or until the end of unlimited energy
};

// The state of the loading screen. Get it with Shared<LoaderSO>().
struct LoaderSO {
  bool curtainClosed = false;
};

}  // namespace HiddenObject
