/*
 * Answers questions about one level by combining its stored category and number with the live
 * player record and the managers. The stored pair stays fixed, but indexes, level counts and
 * rewards are looked up at each call, so results can change once the record moves on. At the end
 * of a level, the category selects the analytics events, the counters to raise and the feature to
 * unlock. The functions for finishing a challenge or quest therefore depend on when they are
 * called relative to advancing the player.
 */
#include "hidden-object/level/rules/PlayContext.h"

#include "engine/base/MustHold.h"
#include "engine/files/Preferences.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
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

// Sends the values that all categories share, in one fixed order. Additional values follow them,
// so a reporting function must take its extra parameters last. The level id is that of the
// currently loaded configuration, not one derived from the PlayContext.
void ReportStatistics(const PlayContext::LevelEndAnalytics& levelEnd, auto reportEvent,
                      auto... additionalValues) {
  const std::string& levelId = AssetsManager::Instance().currentLevelConfigVo.id;
  reportEvent(levelEnd.numOfPlays, levelEnd.lastLevelTryPoints, levelEnd.levelProgress, levelEnd.wrongClicks,
              levelEnd.timeCompletionRatio, levelEnd.completedInSeconds, levelId, additionalValues...);
}

void ReportEndOfChallengeLevel(int level, const PlayContext::LevelEndAnalytics& levelEnd) {
  ReportStatistics(levelEnd,
                   levelEnd.complete ? GameAnalytics::Ch_LevelComplete : GameAnalytics::Ch_SceneComplete);
  if (levelEnd.complete) GameAnalytics::Ch_LevelUp(level + 1, levelEnd.numOfPlays);
}

void ReportEndOfQuestLevel(int level, const PlayContext::LevelEndAnalytics& levelEnd, bool isRoomQuest) {
  ReportStatistics(levelEnd,
                   levelEnd.complete ? GameAnalytics::Q_LevelComplete : GameAnalytics::Q_SceneComplete,
                   isRoomQuest);
  if (levelEnd.complete) GameAnalytics::Q_LevelUp(level + 1, levelEnd.numOfPlays, isRoomQuest);
}

void ReportEndOfMainTrackLevel(int level, const PlayContext::LevelEndAnalytics& levelEnd) {
  const auto status = levelEnd.complete ? LevelStatus::LEVEL_COMPLETE : LevelStatus::IN_PROGRESS;
  // The main track event takes the status as its first argument, before the shared values, so it
  // is bound in front instead of being passed as an additional value.
  ReportStatistics(levelEnd, std::bind_front(GameAnalytics::LevelEnd, status));
  if (levelEnd.complete) GameAnalytics::LevelUp(level + 1, levelEnd.numOfPlays);
}

void SaveCompletedChallenge() {
  PlayerRecord::Instance().Change([](UserDataVO& record) {
    record.ch_Completed = true;
    ++record.ch_Played;
  });
  GameAnalytics::Ch_ChallengeComplete();
}

void SaveCompletedQuest(bool isRoomQuest) {
  PlayerRecord::Instance().Change([isRoomQuest](UserDataVO& record) {
    // Room quests and other quests have separate counters, and one completion raises just one of
    // them.
    auto& numberOfQuestsPlayed = isRoomQuest ? record.rq_Played : record.q_Played;
    ++numberOfQuestsPlayed;
  });
  GameAnalytics::Q_QuestComplete(isRoomQuest);
}

}  // namespace

// The order sets the priority if more than one flag is on: quest, room quest, time challenge. The
// main track is the fallback, and its level number comes from the metagame API instead of the
// record.
PlayContext PlayContext::Current() {
  const UserDataVO& record = Record();
  if (record.q_IsOn) return {LevelCategory::Quest, record.q_Level};
  if (record.rq_IsOn) return {LevelCategory::RoomQuest, record.rq_Level};
  if (record.ch_IsOn) return {LevelCategory::TimeChallenge, record.ch_Level};
  return {LevelCategory::Main, metagame::Api::GetLevel()};
}

void PlayContext::LeaveChallengeOrQuest() {
  PlayerRecord::Instance().ClearActiveQuestOrChallenge();
}

// With index 2 and level 3, the ids are "ch2_3", "rq2_3" and "q2_3", while the main track gives
// "3". The index is that of the record at the time of the call, so ask for the id while this
// challenge or quest is still the current one.
std::string PlayContext::UniqueLevelId() const {
  if (IsTimeChallenge()) return fmt::format("ch{}_{}", Record().ch_Idx, level_);
  // This test must come before the next one, because IsAnyKindOfQuest() is also true for a room
  // quest.
  if (IsRoomQuest()) return fmt::format("rq{}_{}", Record().rq_Idx, level_);
  if (IsAnyKindOfQuest()) return fmt::format("q{}_{}", Record().q_Idx, level_);
  return std::to_string(level_);
}

int PlayContext::LevelCountOfChallengeOrQuest() const {
  if (IsAnyKindOfQuest()) return QuestManager::Instance().GetNumScenes();
  return IsTimeChallenge() ? Record().ch_NumScenes : 0;
}

int PlayContext::NumOfPlays() const {
  return Engine::Preferences::GetInt(PreferenceKeyOfNumOfPlays());
}

int PlayContext::IncrementSavedNumOfPlays() const {
  const int plays = NumOfPlays() + 1;
  Engine::Preferences::SetInt(PreferenceKeyOfNumOfPlays(), plays);
  return plays;
}

std::string PlayContext::StartPanelTitle() const {
  if (IsOnMainLevelTrack()) return ResultPanelTitle();
  const std::string name =
      IsTimeChallenge() ? Localisation::translate("Challenge level") : Localisation::translate("Quest level");
  return fmt::format("{} {} {} {}", name, level_ + 1, Localisation::translate("of"),
                     LevelCountOfChallengeOrQuest());
}

// Levels count from 0 internally, so level 1 is displayed as "Level 2".
std::string PlayContext::ResultPanelTitle() const {
  const std::string level = fmt::format("{} {}", Localisation::translate("Level"), level_ + 1);
  if (IsOnMainLevelTrack()) return level;
  return (IsTimeChallenge() ? Localisation::translate("Challenge") : Localisation::translate("Quest")) + " " +
         level;
}

void PlayContext::ReportLevelStartToAnalytics() const {
  if (!GameAnalytics::Instance().initialised) return;
  if (IsTimeChallenge()) return GameAnalytics::Ch_LevelStarted();
  if (IsAnyKindOfQuest()) return GameAnalytics::Q_LevelStarted(IsRoomQuest());
  GameAnalytics::LevelStart();
}

void PlayContext::ReportTimeOutToAnalytics(float levelProgress, int wrongClicks) const {
  if (IsTimeChallenge()) return GameAnalytics::Ch_LevelTimeOut(levelProgress, wrongClicks);
  if (IsAnyKindOfQuest()) return GameAnalytics::Q_LevelTimeOut(levelProgress, wrongClicks, IsRoomQuest());
  GameAnalytics::TimeOut(levelProgress, wrongClicks);
}

void PlayContext::ReportLevelEndToAnalytics(const LevelEndAnalytics& levelEnd) const {
  if (!GameAnalytics::Instance().initialised) return;
  if (IsTimeChallenge()) return ReportEndOfChallengeLevel(level_, levelEnd);
  if (IsAnyKindOfQuest()) return ReportEndOfQuestLevel(level_, levelEnd, IsRoomQuest());
  ReportEndOfMainTrackLevel(level_, levelEnd);
}

bool PlayContext::AdvancePlayerAndCheckIfNoLevelsLeft() const {
  return AssetsManager::Instance().increaseLevel();
}

// Returns an empty list on the main track, and also for a time challenge when no current challenge
// is set.
std::vector<TimeChallengeReward> PlayContext::CompletionRewards() const {
  if (IsAnyKindOfQuest()) return QuestManager::Instance().GetRewardsForCurrentQuest(IsRoomQuest());
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  return IsTimeChallenge() && challenge ? challenge->reward : std::vector<TimeChallengeReward>{};
}

// Requires the last level of a challenge or quest. A time challenge unlocks nothing, and a room
// quest returns before the check for the first quest, so it doesn't open the donation box even if
// q_Idx is 0.
std::optional<UnlockFeatureType> PlayContext::SaveCompletionAndGetUnlockedFeature() const {
  Engine::MustHold(IsLastLevelOfChallengeOrQuest());
  if (IsTimeChallenge()) {
    SaveCompletedChallenge();
    return std::nullopt;
  }
  const bool isFirstQuest = Record().q_Idx == 0;
  SaveCompletedQuest(IsRoomQuest());
  const bool hasWonFurnitureForRoom = IsRoomQuest();
  if (hasWonFurnitureForRoom) return UnlockFeatureType::CustomFurniture;
  if (!isFirstQuest) return std::nullopt;
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.DonationBoxUnlocked = true; });
  return UnlockFeatureType::DonationBox;
}

// Compares the level in the record, not level_, with the number of scenes. With 5 scenes, numbered
// 0 to 4, the two are equal only when the record has moved past the last one to 5. Before that,
// the call has no effect.
void PlayContext::LeaveFinishedChallengeOrQuest() const {
  const UserDataVO& record = Record();
  const bool isFinished = IsTimeChallenge() ? record.ch_Level == record.ch_NumScenes
                          : IsRoomQuest()   ? record.rq_Level == record.rq_NumScenes
                                            : record.q_Level == record.q_NumScenes;
  // On the main track, the expression above has fallen through to the quest values, so its result
  // must be ignored here.
  if (IsOnMainLevelTrack() || !isFinished) return;
  Engine::ReportInformation("Turning off time challenge var");
  LeaveChallengeOrQuest();
}

// Reading and incrementing share this key. A change to its format, or to UniqueLevelId(), would
// detach the counts that players have already saved.
std::string PlayContext::PreferenceKeyOfNumOfPlays() const {
  return fmt::format("{}_{}", Consts::NUM_OF_PLAYS_4_THIS_LEVEL, UniqueLevelId());
}

}  // namespace HiddenObject
