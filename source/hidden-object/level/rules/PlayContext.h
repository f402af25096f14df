#pragma once

#include <optional>
#include <string>
#include <vector>

#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

namespace HiddenObject {

// Identifies a level by its category and its number. The category tells whether the level belongs to the main
// track (the series of normal levels), a daily time challenge, a quest or a room quest. Functions whose
// results depend on the category, for example the titles of panels, are here. An object of this class keeps
// its level when the player's record moves on to the next one.
class PlayContext {
 public:
  enum class LevelCategory { Main, TimeChallenge, Quest, RoomQuest };

  struct LevelEndAnalytics;

  PlayContext() = default;
  PlayContext(LevelCategory category, int level) : category_(category), level_(level) {}
  static PlayContext Current();
  // Makes the next level one of the main track, the series of normal levels.
  static void LeaveChallengeOrQuest();

  LevelCategory GetLevelCategory() const { return category_; }
  bool IsOnMainLevelTrack() const { return category_ == LevelCategory::Main; }
  bool IsTimeChallenge() const { return category_ == LevelCategory::TimeChallenge; }
  bool IsAnyKindOfQuest() const { return category_ == LevelCategory::Quest || IsRoomQuest(); }
  bool IsRoomQuest() const { return category_ == LevelCategory::RoomQuest; }

  // The number of the level within the main track, challenge or quest, counted from 0.
  int Level() const { return level_; }
  bool IsMainTrackLevel(int levelIndex) const { return IsOnMainLevelTrack() && level_ == levelIndex; }
  // Returns an id that no other level has, whether it belongs to the main track, a challenge or a quest. The
  // id is used in saved data.
  std::string UniqueLevelId() const;
  // The number of levels in the challenge or quest, or 0 on the main track.
  int LevelCountOfChallengeOrQuest() const;
  bool IsLastLevelOfChallengeOrQuest() const {
    return !IsOnMainLevelTrack() && level_ + 1 == LevelCountOfChallengeOrQuest();
  }

  // Number of attempts at this level that have ended with all items found.
  int NumOfPlays() const;
  // Adds 1 to NumOfPlays() and returns the new number.
  int IncrementSavedNumOfPlays() const;

  // Returns the translated title, such as "Quest level 2 of 5" before the level and "Quest Level 2" after it.
  std::string StartPanelTitle() const;
  std::string ResultPanelTitle() const;

  void ReportLevelStartToAnalytics() const;
  void ReportTimeOutToAnalytics(float levelProgress, int wrongClicks) const;
  void ReportLevelEndToAnalytics(const LevelEndAnalytics& levelEnd) const;

  // Moves the player on to the next level. Returns true if there is no further level.
  bool AdvancePlayerAndCheckIfNoLevelsLeft() const;
  // Call these two functions after the last level of a challenge or quest, but before
  // AdvancePlayerAndCheckIfNoLevelsLeft().
  // CompletionRewards() returns the rewards. SaveCompletionAndGetUnlockedFeature() saves that the challenge
  // or quest is completed, and returns the feature that this has unlocked, if any.
  std::vector<TimeChallengeReward> CompletionRewards() const;
  std::optional<UnlockFeatureType> SaveCompletionAndGetUnlockedFeature() const;
  // Does nothing if the challenge or quest has further levels, or if this is a level of the main track.
  void LeaveFinishedChallengeOrQuest() const;

 private:
  std::string PreferenceKeyOfNumOfPlays() const;

  LevelCategory category_ = LevelCategory::Main;
  int level_ = 0;
};

// Values for analytics about an attempt in which all items were found.
struct PlayContext::LevelEndAnalytics {
  bool complete = false;
  int numOfPlays = 0, lastLevelTryPoints = 0;
  float levelProgress = 0;
  int wrongClicks = 0;
  float timeCompletionRatio = 0;
  int completedInSeconds = 0;
};

}  // namespace HiddenObject
