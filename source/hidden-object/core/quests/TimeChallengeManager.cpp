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

constexpr ChallengeFiles kCurrent{.isNext = false}, kNext{.isNext = true};
constexpr RealSeconds kRetryAfter{10}, kLookAtTheClockEvery{1};
constexpr int kNoDay = -1;

std::filesystem::path ConfFile() {
  return ChallengeFiles::Folder() / TimeChallengeManager::CONF_FILE;
}

LocalDay DayIn(const TimeChallenge& challenge) {
  return floor<std::chrono::days>(challenge.Start());
}

void BeginDay(UserDataVO& record) {
  record.ch_Level = 0;
  record.ch_Completed = false;
  record.ch_Idx = record.ch_Played < TimeChallengeConf::kScheduled ? record.ch_Played : record.ch_Idx + 1;
}

}  // namespace

TimeChallengeManager::~TimeChallengeManager() {
  if (running_) running_->Stop();
}

void TimeChallengeManager::initialise() {
  if (!running_) Start();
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
  if (running_) running_->Stop();
  running_ = World::Current().routines.Start(Run(), this);
}

Routine TimeChallengeManager::Run() {
  co_await ObtainConfiguration();
  if (!conf_->Prepare() || levels_.empty()) {
    ReportError("Config wasn't parsed OK, could not create challenges");
    // Then no challenge is offered, and the next start downloads the configuration again.
    Delete(Files::Folder());
    co_return;
  }
  checkChallenge();
  while (true) {
    co_await kLookAtTheClockEvery;
    if (LocalToday() != today_ && !player_.Get().ch_IsOn) checkChallenge();
  }
}

Routine TimeChallengeManager::ObtainConfiguration() {
  while (true) {
    if (!Exists(ConfFile())) {
      const HttpResponse answer = co_await cdn_.Download(CONF_FILE, ConfFile());
      if (!answer.Succeeded()) ReportInformation("Error loading Challenge config: {}", answer.error);
    }
    const auto text = ReadText(ConfFile());
    conf_ = text ? TimeChallengeConf::Read(*text) : std::nullopt;
    if (conf_) co_return;
    Delete(ConfFile());
    co_await kRetryAfter;
  }
}

void TimeChallengeManager::checkChallenge() {
  today_ = LocalToday();
  const bool isNewDay = IsNewDay();
  const bool filesMissing = !Exists(kCurrent.Challenge()) && !Exists(kNext.Challenge());
  ReportInformation(
      "checkChallenge| challNeedsToBeGenerated {} | challFilesDontExist:{} | challengePlayed {}", isNewDay,
      filesMissing, player_.Get().ch_Played);
  if (isNewDay || filesMissing) {
    Renew(isNewDay);
  } else {
    for (const Files files : {kCurrent, kNext}) TakeUp(files);
  }
  RenovationGameApi::Gameplay().ChallengesRenewed.Raise();
}

// Returns whether a new day has begun. If the day of the month has changed, the date of the stored challenge
// is compared, too, because the clock may have been set back.
bool TimeChallengeManager::IsNewDay() const {
  const int lastDay = Preferences::GetInt(DAY_KEY, kNoDay);
  if (lastDay == DayOfMonth(today_)) return false;
  const auto stored = kCurrent.Read();
  return lastDay == kNoDay || !stored || today_ > DayIn(*stored);
}

// The player's data are written before the files. If the game is killed in between, the next start generates
// the challenges again.
void TimeChallengeManager::Renew(bool isNewDay) {
  player_.Change([&](UserDataVO& record) {
    if (isNewDay) BeginDay(record);
    for (const Files files : {kCurrent, kNext}) Generate(files);
  });
  metagame::Api::Commit();
  for (const Files files : {kNext, kCurrent}) {
    Delete(files.Preview());
    Save(files);
    cdn_.Download("levels/" + ChallengeOf(files)->levels.front().PreviewPath(), files.Preview());
  }
  Preferences::SetInt(DAY_KEY, DayOfMonth(today_));
}

void TimeChallengeManager::TakeUp(Files files) {
  std::optional<TimeChallenge>& challenge = ChallengeOf(files) = files.Read();
  if (!challenge) {
    if (Exists(files.Challenge())) ReportError("Could not read and deserialise the time challenge json");
    Generate(files);  // creates the same challenge again, unless the player has completed one since then
  } else if (DayIn(*challenge) == DayOf(files)) {
    return;
  } else {
    conf_->SetDates(*challenge, DayOf(files));
  }
  Save(files);
}

void TimeChallengeManager::Generate(Files files) {
  TimeChallenge& challenge =
      ChallengeOf(files).emplace(conf_->Generate(player_.Get(), files.isNext, levels_));
  conf_->SetDates(challenge, DayOf(files));
  if (files.isNext) return;
  player_.Change([&](UserDataVO& record) { record.ch_NumScenes = conf_->numScenes = challenge.numScenes; });
}

void TimeChallengeManager::Save(Files files) {
  ReportInformation("Saving Challenge: isNext: {}", files.isNext);
  if (!SaveRecord(files.Challenge(), *ChallengeOf(files)))
    ReportError("Could not serialize or write Challenge JSON!");
}

}  // namespace HiddenObject
