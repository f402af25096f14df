/*
 * Changes several fields of a try together when it begins, is forgotten or ends.
 */
#include "hidden-object/core/state/LevelTry.h"

namespace HiddenObject {

void LevelTry::BeginTry() {
  maxBonusActive_ = doubleRewardsActive_ = playingIsEnabled_ = lastItemFound_ = false;
  gameScore_ = seconds_ = timeExtensionNum_ = 0;
}

void LevelTry::ForgetTries() {
  playMode_ = PlayMode::NORMAL;
  maxBonusActive_ = doubleRewardsActive_ = false;
  levelPoints_ = gameScore_ = 0;
  huntAlpha_ = kDefaultHuntAlpha;
  layerIDs_.clear();
}

void LevelTry::EndSearch() {
  playingIsEnabled_ = false;
  // This stays true until the next BeginTry, even if AllowPlay is called in the meantime.
  lastItemFound_ = true;
}

}  // namespace HiddenObject
