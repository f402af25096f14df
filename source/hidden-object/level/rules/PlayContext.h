#pragma once

#include <optional>
#include <string>
#include <vector>

#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

namespace HiddenObject {

// What a level is played for: the main track, a daily time challenge, a quest or a room quest. This is the
// one place that knows how they differ. It keeps the track and the level that the player's record named when
// it was made.
class PlayContext {
 public:
  enum class Track { Main, TimeChallenge, Quest, RoomQuest };

  // What analytics learns of a try that has ended with everything found.
  struct Ending {
    bool complete = false;
    int numOfPlays = 0, lastLevelTryPoints = 0;
    float levelProgress = 0;
    int wrongClicks = 0;
    float timeCompletionRatio = 0;
    int completedInSeconds = 0;
  };

  PlayContext() = default;
  PlayContext(Track track, int level) : track_(track), level_(level) {}
  static PlayContext Current();
  // The next level will be one of the main track.
  static void ReturnToMainTrack();

  Track GetTrack() const { return track_; }
  bool IsMainTrack() const { return track_ == Track::Main; }
  bool IsTimeChallenge() const { return track_ == Track::TimeChallenge; }
  bool IsAnyQuest() const { return track_ == Track::Quest || IsRoomQuest(); }
  bool IsRoomQuest() const { return track_ == Track::RoomQuest; }

  // Within its track, counted from 0.
  int Level() const { return level_; }
  bool IsMainLevel(int level) const { return IsMainTrack() && level_ == level; }
  // Tells it from every other level of every track, in what is saved.
  std::string Key() const;
  // Of the challenge or quest; 0 on the main track.
  int NumScenes() const;
  bool IsLastScene() const { return !IsMainTrack() && level_ + 1 == NumScenes(); }

  // How often this level has been played to its end.
  int NumOfPlays() const;
  // Returns the new number.
  int CountPlay() const;

  // Translated: "Quest level 2 of 5" before it is played, "Quest Level 2" afterwards.
  std::string StartTitle() const;
  std::string EndTitle() const;

  void ReportStart() const;
  void ReportTimeOut(float levelProgress, int wrongClicks) const;
  void ReportEnd(const Ending& ending) const;

  // Moves the record on to the next level; true when there is none.
  bool Advance() const;
  // These two come before the advance past the last scene of a challenge or quest. Completing counts
  // that as done, and tells what it has unlocked.
  std::vector<TimeChallengeReward> EndRewards() const;
  std::optional<UnlockFeatureType> CompleteSeries() const;
  // Returns to the main track if the challenge or quest has no scene left.
  void LeaveIfFinished() const;

 private:
  std::string PlaysKey() const;

  Track track_ = Track::Main;
  int level_ = 0;
};

}  // namespace HiddenObject
