#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/TimeChallengeConf.h"

namespace HiddenObject {

// Makes today's challenge and tomorrow's, and leaves them in files for the museum's tab. Only the very first
// needs the network. A new day brings new ones, though never in the middle of one; a clock that is set back
// takes the old ones with it, and what was done in them.
class TimeChallengeManager : public Engine::Object {
 public:
  static constexpr char CONF_FILE[] = "timechallengeconf.json";
  static constexpr char DAY_KEY[] = "dailyChallengeDay";

  static TimeChallengeManager& Instance() { return Engine::Shared<TimeChallengeManager>(); }
  ~TimeChallengeManager() override;

  // Once a run, when the player's record and the list of levels are there; later calls do nothing.
  void initialise();
  const LevelConfigVO* getCurrentLevelConfig(int currentLevelIDX) const;

  std::optional<TimeChallenge> currentChallenge, nextChallenge;

  // Spare: nothing calls these at present.
  // For developers: as if a new day had begun.
  void ForceRefreshChallenges();

 private:
  using Files = Vantorel::RenovationGame::ChallengeFiles;

  void Start();
  Engine::Routine Run();
  Engine::Routine ObtainConfiguration();
  void checkChallenge();
  bool IsNewDay() const;
  void Renew(bool isNewDay);
  void TakeUp(Files files);
  void Generate(Files files);
  void Save(Files files);
  std::optional<TimeChallenge>& ChallengeOf(Files files) {
    return files.isNext ? nextChallenge : currentChallenge;
  }
  Zelbrook::Utils::LocalDay DayOf(Files files) const { return today_ + std::chrono::days(files.isNext); }

  PlayerRecord& player_ = PlayerRecord::Instance();
  const std::vector<LevelConfigVO>& levels_ = AssetsManager::Instance().levels;
  const Cdn& cdn_ = Engine::Shared<Cdn>();
  std::optional<TimeChallengeConf> conf_;
  Zelbrook::Utils::LocalDay today_;  // when the challenges were last checked
  std::optional<Engine::RoutineHandle> running_;
};

}  // namespace HiddenObject
