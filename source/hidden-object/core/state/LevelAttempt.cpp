/*
 * Changes several fields of an attempt together when it begins, is cleared or ends.
 */
#include "hidden-object/core/state/LevelAttempt.h"

namespace HiddenObject {

void LevelAttempt::BeginAttempt() {
  // playMode_, huntAlpha_, starProgress_ and layerIDs_ keep their values here, so they carry over
  // into the next attempt.
  maxBonusActive_ = doubleRewardsActive_ = playingIsEnabled_ = lastItemFound_ = false;
  gameScore_ = seconds_ = timeExtensionNum_ = 0;
}

void LevelAttempt::ResetPointsAndChoices() {
  playMode_ = PlayMode::NORMAL;
  maxBonusActive_ = doubleRewardsActive_ = false;
  levelPoints_ = gameScore_ = 0;
  huntAlpha_ = kDefaultHuntAlpha;
  layerIDs_.clear();
}

void LevelAttempt::EndItemSearch() {
  playingIsEnabled_ = false;
  lastItemFound_ = true;
}

}  // namespace HiddenObject
