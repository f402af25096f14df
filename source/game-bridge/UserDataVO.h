#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// The player's possessions and progress in the hidden-object levels. They are saved as JSON under these
// names, so the names must not change.
struct UserDataVO {
  int NumHints = 0, NumScanners = 0, NumTimes = 0, NumPinballs = 0, NumXRays = 0, NumFlashlights = 0,
      NumKeys = 0, NumMaxBoosts = 0;
  // True if the player can choose the booster in the booster picker.
  bool TimeUnlocked = false, XrayUnLocked = false, PinballUnLocked = false;
  bool EnergyTutorialSeen = false, BoosterStoreTutorialSeen = false, LevelCompleteTutorialSeen = false;
  bool RemoveAds = false;
  int RemoveTimerEndLevel = 0;   // levels up to this one have no time limit
  bool UnlimitedEnergy = false;  // bought permanently
  // The ids of completed purchases. They are saved together with the purchased goods, so no purchase is
  // delivered twice.
  std::vector<std::string> GrantedTransactions;
  bool IncompleteLevelExplainerSeen = false;
  bool DonationBoxUnlocked = false;

  // The progress of the daily challenge (ch_), the level quest (q_) and the room quest (rq_). Idx in a name
  // means the index of the challenge or quest, and Level means its next level. At most one of the three IsOn
  // values is true.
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

// The code of the museum (source/museum) uses this other name.
using UI_UserData = UserDataVO;

}  // namespace Vantorel::RenovationGame
