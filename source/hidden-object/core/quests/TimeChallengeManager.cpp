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

constexpr ChallengeFiles kToday{.isNext = false}, kTomorrow{.isNext = true};
constexpr RealSeconds kTimeBetweenRetries{10}, kTimeBetweenDayChecks{1};
constexpr int kNoDay = -1;

std::filesystem::path ConfFile() {
  return ChallengeFiles::Folder() / TimeChallengeManager::CONF_FILE;
}

LocalDay StartDay(const TimeChallenge& challenge) {
  return floor<std::chrono::days>(challenge.Start());
}

void ResetProgressForNewDay(UserDataVO& record) {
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
  if (!challengeSettings_->TryParsePlayModesAndRewards() || levels_.empty()) {
    ReportError("Config wasn't parsed OK, could not create challenges");
    // No challenge is offered until the next start of the game, which downloads the configuration again.
    const auto folderOfConfigurationAndChallenges = ChallengeFiles::Folder();
    Delete(folderOfConfigurationAndChallenges);
    co_return;
  }
  UpdateChallengesForToday();
  while (true) {
    co_await kTimeBetweenDayChecks;
    const bool hasDayChanged = LocalToday() != today_, isPlayingChallenge = player_.Get().ch_IsOn;
    if (hasDayChanged && !isPlayingChallenge) UpdateChallengesForToday();
  }
}

Routine TimeChallengeManager::LoadConfiguration() {
  while (true) {
    if (!Exists(ConfFile())) {
      const HttpResponse answer = co_await cdn_.Download(CONF_FILE, ConfFile());
      if (!answer.Succeeded()) ReportInformation("Error loading Challenge config: {}", answer.error);
    }
    const auto text = ReadText(ConfFile());
    challengeSettings_ = text ? TimeChallengeConf::Read(*text) : std::nullopt;
    if (challengeSettings_) co_return;
    Delete(ConfFile());
    co_await kTimeBetweenRetries;
  }
}

void TimeChallengeManager::UpdateChallengesForToday() {
  today_ = LocalToday();
  const bool isNewDay = IsNewDay();
  const bool hasNoSavedChallenge = !Exists(kToday.ChallengeFile()) && !Exists(kTomorrow.ChallengeFile());
  ReportInformation(
      "checkChallenge| challNeedsToBeGenerated {} | challFilesDontExist:{} | challengePlayed {}", isNewDay,
      hasNoSavedChallenge, player_.Get().ch_Played);
  if (isNewDay || hasNoSavedChallenge) {
    const bool mustResetProgress = isNewDay;
    GenerateChallenges(mustResetProgress);
  } else {
    for (const TodayOrTomorrow day : {kToday, kTomorrow}) LoadOrGenerateChallenge(day);
  }
  RenovationGameApi::Gameplay().ChallengesRenewed.Raise();
}

// Returns whether a new day has begun. If the day of the month has changed, the date of the stored challenge
// is compared, too, because the clock may have been set back.
bool TimeChallengeManager::IsNewDay() const {
  const int lastDay = Preferences::GetInt(DAY_KEY, kNoDay);
  if (lastDay == DayOfMonth(today_)) return false;
  const auto stored = kToday.ReadChallenge();
  return lastDay == kNoDay || !stored || today_ > StartDay(*stored);
}

// Generates the challenges for today and tomorrow. The player's data are saved before the files with the
// challenges are written. If the game is killed in between, the next start generates the challenges again.
void TimeChallengeManager::GenerateChallenges(bool mustResetProgress) {
  player_.Change([&](UserDataVO& record) {
    if (mustResetProgress) ResetProgressForNewDay(record);
    for (const TodayOrTomorrow day : {kToday, kTomorrow}) GenerateChallenge(day);
  });
  metagame::Api::CommitSave();
  SaveChallengeAndDownloadPreview(kTomorrow);
  // Today's challenge is saved last, because IsNewDay reads its date. If the game is killed before this line,
  // IsNewDay still finds the old date.
  SaveChallengeAndDownloadPreview(kToday);
  Preferences::SetInt(DAY_KEY, DayOfMonth(today_));
}

void TimeChallengeManager::SaveChallengeAndDownloadPreview(TodayOrTomorrow day) {
  Delete(day.PreviewFile());
  SaveChallenge(day);
  cdn_.Download("levels/" + ChallengeOf(day)->levels.front().PreviewPath(), day.PreviewFile());
}

void TimeChallengeManager::LoadOrGenerateChallenge(TodayOrTomorrow day) {
  std::optional<TimeChallenge>& challenge = ChallengeOf(day);
  challenge = day.ReadChallenge();
  if (!challenge) return ReplaceMissingChallenge(day);

  const bool isDateCorrect = StartDay(*challenge) == DateOf(day);
  if (isDateCorrect) return;
  challengeSettings_->SetStartAndEndTime(*challenge, DateOf(day));
  SaveChallenge(day);
}

// Called if the file of a challenge is missing or damaged. Generates the challenge again. The player's data
// determine the random numbers, so the result is the same challenge as before, unless the player has
// completed a challenge in the meantime.
void TimeChallengeManager::ReplaceMissingChallenge(TodayOrTomorrow day) {
  const bool isFileDamaged = Exists(day.ChallengeFile());
  if (isFileDamaged) ReportError("Could not read and deserialise the time challenge json");
  GenerateChallenge(day);
  SaveChallenge(day);
}

void TimeChallengeManager::GenerateChallenge(TodayOrTomorrow day) {
  TimeChallenge& challenge =
      ChallengeOf(day).emplace(challengeSettings_->Generate(player_.Get(), day.isNext, levels_));
  challengeSettings_->SetStartAndEndTime(challenge, DateOf(day));
  const bool isTomorrow = day.isNext;
  if (isTomorrow) return;
  player_.Change(
      [&](UserDataVO& record) { record.ch_NumScenes = challengeSettings_->numScenes = challenge.numScenes; });
}

void TimeChallengeManager::SaveChallenge(TodayOrTomorrow day) {
  ReportInformation("Saving Challenge: isNext: {}", day.isNext);
  if (!SaveRecord(day.ChallengeFile(), *ChallengeOf(day)))
    ReportError("Could not serialize or write Challenge JSON!");
}

}  // namespace HiddenObject
