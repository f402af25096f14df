#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/TimeChallengeConf.h"

namespace HiddenObject {

// Generates the daily challenges for today and tomorrow, and saves them in files for the challenge tab of the
// museum. When the settings have been downloaded once, this works without a network, except for the preview
// pictures. Each day brings new challenges, but not while the player is playing one. If the clock is set
// back, the challenges and the player's progress in them are kept, with new dates.
class TimeChallengeManager : public Engine::Object {
 public:
  static constexpr char CONF_FILE[] = "timechallengeconf.json";
  static constexpr char DAY_KEY[] = "dailyChallengeDay";

  static TimeChallengeManager& Instance() { return Engine::Shared<TimeChallengeManager>(); }
  ~TimeChallengeManager() override;

  // Call this at the start of the game, after the player's data and the list of levels have been loaded.
  // Further calls do nothing.
  void initialise();
  const LevelConfigVO* getCurrentLevelConfig(int currentLevelIDX) const;

  std::optional<TimeChallenge> currentChallenge, nextChallenge;

  // For developers: generates new challenges, as on a new day. Nothing in this repository calls this
  // function.
  void ForceRefreshChallenges();

 private:
  using TodayOrTomorrow = Vantorel::RenovationGame::ChallengeFiles;

  void Start();
  Engine::Routine CreateChallengesEachDay();
  Engine::Routine LoadConfiguration();
  void UpdateChallengesForToday();
  bool IsNewDay() const;
  void GenerateChallenges(bool mustResetProgress);
  void LoadOrGenerateChallenge(TodayOrTomorrow day);
  void ReplaceMissingChallenge(TodayOrTomorrow day);
  void GenerateChallenge(TodayOrTomorrow day);
  void SaveChallenge(TodayOrTomorrow day);
  void SaveChallengeAndDownloadPreview(TodayOrTomorrow day);
  std::optional<TimeChallenge>& ChallengeOf(TodayOrTomorrow day) {
    return day.isNext ? nextChallenge : currentChallenge;
  }
  Zelbrook::Utils::LocalDay DateOf(TodayOrTomorrow day) const {
    return today_ + std::chrono::days(day.isNext);
  }

  PlayerRecord& player_ = PlayerRecord::Instance();
  const std::vector<LevelConfigVO>& levels_ = AssetsManager::Instance().levels;
  const Cdn& cdn_ = Engine::Shared<Cdn>();
  std::optional<TimeChallengeConf> challengeSettings_;
  Zelbrook::Utils::LocalDay today_;  // the day on which the challenges were last checked
  std::optional<Engine::RoutineHandle> routine_;
};

}  // namespace HiddenObject
