#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// What the player owns and has done in the hidden-object half. It is saved as JSON under these very names.
struct UserDataVO {
  int NumHints = 0, NumScanners = 0, NumTimes = 0, NumPinballs = 0, NumXRays = 0, NumFlashlights = 0,
      NumKeys = 0, NumMaxBoosts = 0;
  bool TimeUnlocked = false, XrayUnLocked = false, PinballUnLocked = false;  // offered in the booster picker
  bool EnergyTutorialSeen = false, BoosterStoreTutorialSeen = false, LevelCompleteTutorialSeen = false;
  bool RemoveAds = false;
  int RemoveTimerEndLevel = 0;   // the last level that is played without a clock
  bool UnlimitedEnergy = false;  // bought for good
  // Saved in one step with what they bought, so that none is granted twice.
  std::vector<std::string> GrantedTransactions;
  bool IncompleteLevelExplainerSeen = false;
  bool DonationBoxUnlocked = false;

  // The daily challenge, the level quest and the room quest. Idx says which one, Level is the next one within
  // it, and at most one of the three IsOn.
  int ch_Level = 0;
  bool ch_IsOn = false;
  int ch_NumScenes = 0, ch_Played = 0;
  bool ch_Completed = false;
  int ch_Idx = 0;

  int q_Idx = 0, q_Level = 0, q_NumScenes = 0, q_Played = 0;
  bool q_IsOn = false, q_Completed = false, q_Finished = false;
  int q_numQuests = 0;
  std::string q_id;

  int rq_Idx = 0, rq_Level = 0, rq_NumScenes = 0, rq_Played = 0;
  bool rq_IsOn = false, rq_Completed = false, rq_Finished = false;
  int rq_numQuests = 0;
  std::string rq_id;

  FIELDS(NumHints, NumScanners, NumTimes, NumPinballs, NumXRays, NumFlashlights, NumKeys, NumMaxBoosts,
         TimeUnlocked, XrayUnLocked, PinballUnLocked, EnergyTutorialSeen, BoosterStoreTutorialSeen,
         LevelCompleteTutorialSeen, RemoveAds, RemoveTimerEndLevel, UnlimitedEnergy,
         IncompleteLevelExplainerSeen, DonationBoxUnlocked, ch_Level, ch_IsOn, ch_NumScenes, ch_Played,
         ch_Completed, ch_Idx, q_Idx, q_Level, q_NumScenes, q_Played, q_IsOn, q_Completed, q_Finished,
         q_numQuests, q_id, rq_Idx, rq_Level, rq_NumScenes, rq_Played, rq_IsOn, rq_Completed, rq_Finished,
         rq_numQuests, rq_id, GrantedTransactions)

  bool operator==(const UserDataVO&) const = default;
};

// The museum's name for it.
using UI_UserData = UserDataVO;

}  // namespace Vantorel::RenovationGame
