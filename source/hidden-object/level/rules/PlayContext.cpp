#include "hidden-object/level/rules/PlayContext.h"

#include "engine/base/MustHold.h"
#include "engine/files/Preferences.h"
#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/Consts.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {
namespace {

const UserDataVO& Record() {
  return PlayerRecord::Instance().Get();
}

}  // namespace

PlayContext PlayContext::Current() {
  const UserDataVO& record = Record();
  if (record.q_IsOn) return {Track::Quest, record.q_Level};
  if (record.rq_IsOn) return {Track::RoomQuest, record.rq_Level};
  if (record.ch_IsOn) return {Track::TimeChallenge, record.ch_Level};
  return {Track::Main, metagame::Api::GetLevel()};
}

void PlayContext::ReturnToNormalLevels() {
  PlayerRecord::Instance().ReturnToNormalLevels();
}

std::string PlayContext::UniqueLevelId() const {
  if (IsTimeChallenge()) return fmt::format("ch{}_{}", Record().ch_Idx, level_);
  if (IsRoomQuest()) return fmt::format("rq{}_{}", Record().rq_Idx, level_);
  if (IsAnyQuest()) return fmt::format("q{}_{}", Record().q_Idx, level_);
  return std::to_string(level_);
}

int PlayContext::NumScenes() const {
  if (IsAnyQuest()) return QuestManager::Instance().GetNumScenes();
  return IsTimeChallenge() ? Record().ch_NumScenes : 0;
}

int PlayContext::NumOfPlays() const {
  return Engine::Preferences::GetInt(NumOfPlaysKey());
}

int PlayContext::IncrementNumOfPlays() const {
  const int plays = NumOfPlays() + 1;
  Engine::Preferences::SetInt(NumOfPlaysKey(), plays);
  return plays;
}

std::string PlayContext::TitleBeforeLevel() const {
  if (IsMainTrack()) return TitleAfterLevel();
  const std::string name =
      IsTimeChallenge() ? Localisation::translate("Challenge level") : Localisation::translate("Quest level");
  return fmt::format("{} {} {} {}", name, level_ + 1, Localisation::translate("of"), NumScenes());
}

std::string PlayContext::TitleAfterLevel() const {
  const std::string level = fmt::format("{} {}", Localisation::translate("Level"), level_ + 1);
  if (IsMainTrack()) return level;
  return (IsTimeChallenge() ? Localisation::translate("Challenge") : Localisation::translate("Quest")) + " " +
         level;
}

void PlayContext::ReportStart() const {
  if (!FA::Instance().initialised) return;
  if (IsTimeChallenge()) return FA::Ch_LevelStarted();
  if (IsAnyQuest()) return FA::Q_LevelStarted(IsRoomQuest());
  FA::LevelStart();
}

void PlayContext::ReportTimeOut(float levelProgress, int wrongClicks) const {
  if (IsTimeChallenge()) return FA::Ch_LevelTimeOut(levelProgress, wrongClicks);
  if (IsAnyQuest()) return FA::Q_LevelTimeOut(levelProgress, wrongClicks, IsRoomQuest());
  FA::TimeOut(levelProgress, wrongClicks);
}

void PlayContext::ReportEnd(const Ending& ending) const {
  if (!FA::Instance().initialised) return;
  const std::string& id = AssetsManager::Instance().currentLevelConfigVo.id;
  const auto reportWithStatistics = [&](auto reportEvent, auto... additionalValues) {
    reportEvent(ending.numOfPlays, ending.lastLevelTryPoints, ending.levelProgress, ending.wrongClicks,
                ending.timeCompletionRatio, ending.completedInSeconds, id, additionalValues...);
  };
  if (IsTimeChallenge()) {
    reportWithStatistics(ending.complete ? FA::Ch_LevelComplete : FA::Ch_SceneComplete);
    if (ending.complete) FA::Ch_LevelUp(level_ + 1, ending.numOfPlays);
  } else if (IsAnyQuest()) {
    reportWithStatistics(ending.complete ? FA::Q_LevelComplete : FA::Q_SceneComplete, IsRoomQuest());
    if (ending.complete) FA::Q_LevelUp(level_ + 1, ending.numOfPlays, IsRoomQuest());
  } else {
    const auto status = ending.complete ? LevelStatus::LEVEL_COMPLETE : LevelStatus::IN_PROGRESS;
    reportWithStatistics(std::bind_front(FA::LevelEnd, status));
    if (ending.complete) FA::LevelUp(level_ + 1, ending.numOfPlays);
  }
}

bool PlayContext::MoveToNextLevelAndCheckIfLast() const {
  return AssetsManager::Instance().increaseLevel();
}

std::vector<TimeChallengeReward> PlayContext::CompletionRewards() const {
  if (IsAnyQuest()) return QuestManager::Instance().GetRewardsForCurrentQuest(IsRoomQuest());
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  return IsTimeChallenge() && challenge ? challenge->reward : std::vector<TimeChallengeReward>{};
}

std::optional<UnlockFeatureType> PlayContext::CompleteChallengeOrQuest() const {
  Engine::MustHold(IsLastScene());
  PlayerRecord& player = PlayerRecord::Instance();
  if (IsTimeChallenge()) {
    player.Change([](UserDataVO& record) {
      record.ch_Completed = true;
      ++record.ch_Played;
    });
    FA::Ch_ChallengeComplete();
    return std::nullopt;
  }
  player.Change([this](UserDataVO& record) {
    auto& numberOfQuestsPlayed = IsRoomQuest() ? record.rq_Played : record.q_Played;
    ++numberOfQuestsPlayed;
  });
  FA::Q_QuestComplete(IsRoomQuest());
  if (IsRoomQuest()) return UnlockFeatureType::CustomFurniture;
  const bool isFirstQuest = Record().q_Idx == 0;
  if (!isFirstQuest) return std::nullopt;
  player.Change([](UserDataVO& record) { record.DonationBoxUnlocked = true; });
  return UnlockFeatureType::DonationBox;
}

void PlayContext::ReturnToMainTrackIfFinished() const {
  const UserDataVO& record = Record();
  const bool isFinished = IsTimeChallenge() ? record.ch_Level == record.ch_NumScenes
                          : IsRoomQuest()   ? record.rq_Level == record.rq_NumScenes
                                            : record.q_Level == record.q_NumScenes;
  if (IsMainTrack() || !isFinished) return;
  Engine::ReportInformation("Turning off time challenge var");
  ReturnToNormalLevels();
}

std::string PlayContext::NumOfPlaysKey() const {
  return fmt::format("{}_{}", Consts::NUM_OF_PLAYS_4_THIS_LEVEL, UniqueLevelId());
}

}  // namespace HiddenObject
