#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/Hold.h"
#include "hidden-object/core/state/LevelTry.h"

namespace HiddenObject {

// What the widgets of a level know together: Shared<GameSO>(). It outlives the level's scene. To the try it
// adds what is showing.
struct GameSO : LevelTry {
  // Each of these holds the level still.
  Hold showingPopUp{Hold::Asker::PopUp}, showingPanel{Hold::Asker::Panel}, showingStore{Hold::Asker::Store};
  Hold showingAd{Hold::Asker::Advertisement};
  Hold powerupActive{Hold::Asker::Booster};      // by the one booster that runs
  Hold gameTransitioning{Hold::Asker::Passage};  // the level begins or is left: nothing else may open
  bool HUDVisible = false;
  bool standaloneMode = false;  // there is no museum
  bool energyStoreUsed = false;
  bool quickSolveOn = false;  // for developers: any tap solves an item
  bool quickDebug = false;    // for developers: short levels without lessons

  bool IsHeldStill() const { return showingPopUp || showingPanel || showingStore || showingAd; }
  void resetAll();
};

// Shared<TotalAndFoundSO>(): how far the search has come.
struct TotalAndFoundSO {
  int found = 0, total = 6;

  int getIntValue() const { return found; }
  float FoundShare() const { return total > 0 ? static_cast<float>(found) / static_cast<float>(total) : 0; }
};

// Shared<EnergySO>()
struct EnergySO {
  std::string timeStr;  // until the next point of energy comes, or unlimited energy ends
};

// Shared<LoaderSO>()
struct LoaderSO {
  bool curtainClosed = false;
};

}  // namespace HiddenObject
