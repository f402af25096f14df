#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// The levels at which tutorials are shown and features become available. Most values are read from the
// configuration at the start.
struct TimelineAPI {
  bool isInitialised = false;

  int intAdShowAtLevel = 0;
  int showNoAdOfferAfterLevel = 0;
  int showChallengesAfterLevel = 0;
  int showQuestsAfterLevel = 0;
  int showDonationBoxAfterLevel = 0;
  int guaranteedStarsTilLevel = 0;
  int baseMechanicsTutorial = 0;
  int hintTutorial = 0;
  int keysTutorial = 0;
  int flashlightTutorial = 0;
  int scannerTutorial = 0;
  int bonusBarTutorial = 0;
  int maxBonusTutorial = 0;
  int watchAdTutorial = 0;
  int timeDisplayTutorial = 0;
  int enableBoosterPickerAfterLevel = 0;

  FIELDS(isInitialised, intAdShowAtLevel, showNoAdOfferAfterLevel, showChallengesAfterLevel,
         showQuestsAfterLevel, showDonationBoxAfterLevel, guaranteedStarsTilLevel, baseMechanicsTutorial,
         hintTutorial, keysTutorial, flashlightTutorial, scannerTutorial, bonusBarTutorial, maxBonusTutorial,
         watchAdTutorial, timeDisplayTutorial, enableBoosterPickerAfterLevel)
};

}  // namespace Vantorel::RenovationGame
