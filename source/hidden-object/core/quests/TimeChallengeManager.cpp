#include "hidden-object/core/quests/TimeChallengeManager.h"

#include "engine/files/Preferences.h"
#include "engine/files/Records.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using namespace Zelbrook::Utils;

namespace {

constexpr ChallengeFiles kTodaysFiles{.isNext = false}, kTomorrowsFiles{.isNext = true};
constexpr RealSeconds kTimeBetweenRetries{10}, kTimeBetweenDayChecks{1};
constexpr int kNoDay = -1;

std::filesystem::path ConfFile() {
  return ChallengeFiles::Folder() / TimeChallengeManager::CONF_FILE;
}

LocalDay StartDay(const TimeChallenge& challenge) {
  return floor<std::chrono::days>(challenge.Start());
}

void StartNewDay(UserDataVO& record) {
  record.ch_Level = 0;
  record.ch_Completed = false;
  record.ch_Idx =
      record.ch_Played < TimeChallengeConf::kNumPredefinedChallenges ? record.ch_Played : record.ch_Idx + 1;
}

}  // namespace

TimeChallengeManager::~TimeChallengeManager() {
  if (routine_) routine_->Stop();
}

void TimeChallengeManager::initialise() {
  if (!routine_) Start();
}

void TimeChallengeManager::ForceRefreshChallenges() {
  Preferences::SetInt(DAY_KEY, kNoDay);
  Start();
}

const LevelConfigVO* TimeChallengeManager::getCurrentLevelConfig(int currentLevelIDX) const {
  const bool exists =
      currentChallenge && static_cast<size_t>(currentLevelIDX) < currentChallenge->levels.size();
  return exists ? &currentChallenge->levels[currentLevelIDX] : nullptr;
}

void TimeChallengeManager::Start() {
  if (routine_) routine_->Stop();
  routine_ = World::Current().routines.Start(CreateChallengesEachDay(), this);
}

Routine TimeChallengeManager::CreateChallengesEachDay() {
  co_await LoadConfiguration();
  if (!conf_->ParseAndValidate() || levels_.empty()) {
    ReportError("Config wasn't parsed OK, could not create challenges");
    // Then no challenge is offered, and the next start downloads the configuration again.
    Delete(Files::Folder());
    co_return;
  }
  checkChallenge();
  while (true) {
    co_await kTimeBetweenDayChecks;
    const bool hasDayChanged = LocalToday() != today_, isPlayingChallenge = player_.Get().ch_IsOn;
    if (hasDayChanged && !isPlayingChallenge) checkChallenge();
  }
}

Routine TimeChallengeManager::LoadConfiguration() {
  while (true) {
    if (!Exists(ConfFile())) {
      const HttpResponse answer = co_await cdn_.Download(CONF_FILE, ConfFile());
      if (!answer.Succeeded()) ReportInformation("Error loading Challenge config: {}", answer.error);
    }
    const auto text = ReadText(ConfFile());
    conf_ = text ? TimeChallengeConf::Read(*text) : std::nullopt;
    if (conf_) co_return;
    Delete(ConfFile());
    co_await kTimeBetweenRetries;
  }
}

void TimeChallengeManager::checkChallenge() {
  today_ = LocalToday();
  const bool isNewDay = IsNewDay();
  const bool filesMissing = !Exists(kTodaysFiles.Challenge()) && !Exists(kTomorrowsFiles.Challenge());
  ReportInformation(
      "checkChallenge| challNeedsToBeGenerated {} | challFilesDontExist:{} | challengePlayed {}", isNewDay,
      filesMissing, player_.Get().ch_Played);
  if (isNewDay || filesMissing) {
    GenerateChallenges(isNewDay);
  } else {
    for (const Files files : {kTodaysFiles, kTomorrowsFiles}) LoadOrGenerateChallenge(files);
  }
  RenovationGameApi::Gameplay().ChallengesRenewed.Raise();
}

// Returns whether a new day has begun. If the day of the month has changed, the date of the stored challenge
// is compared, too, because the clock may have been set back.
bool TimeChallengeManager::IsNewDay() const {
  const int lastDay = Preferences::GetInt(DAY_KEY, kNoDay);
  if (lastDay == DayOfMonth(today_)) return false;
  const auto stored = kTodaysFiles.Read();
  return lastDay == kNoDay || !stored || today_ > StartDay(*stored);
}

// The player's data are written before the files. If the game is killed in between, the next start generates
// the challenges again.
void TimeChallengeManager::GenerateChallenges(bool isNewDay) {
  player_.Change([&](UserDataVO& record) {
    if (isNewDay) StartNewDay(record);
    for (const Files files : {kTodaysFiles, kTomorrowsFiles}) GenerateChallenge(files);
  });
  metagame::Api::Commit();
  for (const Files files : {kTomorrowsFiles, kTodaysFiles}) {
    Delete(files.Preview());
    SaveChallenge(files);
    cdn_.Download("levels/" + ChallengeIn(files)->levels.front().PreviewPath(), files.Preview());
  }
  Preferences::SetInt(DAY_KEY, DayOfMonth(today_));
}

void TimeChallengeManager::LoadOrGenerateChallenge(Files files) {
  std::optional<TimeChallenge>& challenge = ChallengeIn(files);
  challenge = files.Read();
  const bool isUpToDate = challenge && StartDay(*challenge) == DayOfChallenge(files);
  if (isUpToDate) return;
  if (challenge) {
    conf_->SetDates(*challenge, DayOfChallenge(files));
  } else {
    if (Exists(files.Challenge())) ReportError("Could not read and deserialise the time challenge json");
    // Creates the same challenge again, unless the player has completed one since then.
    GenerateChallenge(files);
  }
  SaveChallenge(files);
}

void TimeChallengeManager::GenerateChallenge(Files files) {
  TimeChallenge& challenge =
      ChallengeIn(files).emplace(conf_->Generate(player_.Get(), files.isNext, levels_));
  conf_->SetDates(challenge, DayOfChallenge(files));
  if (files.isNext) return;
  player_.Change([&](UserDataVO& record) { record.ch_NumScenes = conf_->numScenes = challenge.numScenes; });
}

void TimeChallengeManager::SaveChallenge(Files files) {
  ReportInformation("Saving Challenge: isNext: {}", files.isNext);
  if (!SaveRecord(files.Challenge(), *ChallengeIn(files)))
    ReportError("Could not serialize or write Challenge JSON!");
}

}  // namespace HiddenObject
