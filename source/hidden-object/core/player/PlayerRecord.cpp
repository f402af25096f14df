/*
 * Holds the player's data in memory and keeps them in step with the museum's save. Change passes
 * edited data to Save, which merges them into the text of the museum's cached save. In the other
 * direction, the subscription to RequestDataSave brings in data that the museum saves.
 */
#include "hidden-object/core/player/PlayerRecord.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/StoredRecord.h"

namespace HiddenObject {

using namespace Vantorel::RenovationGame;

PlayerRecord::PlayerRecord() {
  RenovationGameApi::Metagame().RequestDataSave.Subscribe(*this, &PlayerRecord::CopyChangesFromSave);
}

void PlayerRecord::Initialise(const UserDataVO& record) {
  record_ = record;
  loaded_ = true;
}

void PlayerRecord::Change(const std::function<void(UserDataVO&)>& change) {
  const bool isNestedCall = changing_;
  if (isNestedCall) return change(record_);
  const UserDataVO before = record_;
  changing_ = true;
  try {
    change(record_);
  } catch (...) {
    // Without this reset, later calls would count as nested after an exception, and their changes
    // would not be saved.
    changing_ = false;
    throw;
  }
  changing_ = false;
  if (record_ != before) Save(record_);
}

void PlayerRecord::Save(const UserDataVO& record) {
  record_ = record;
  MetagameApi& museum = RenovationGameApi::Metagame();
  const StoredRecord stored(museum.CachedGameData());
  stored.SaveBackupCopyIfDamaged();
  saving_ = true;
  museum.SaveGameData(stored.TextToSave(record_));
  saving_ = false;
}

void PlayerRecord::CopyChangesFromSave(const GameData& saved) {
  if (saving_) return;
  const StoredRecord stored(saved);
  if (stored.IsReadable()) return Initialise(stored.Read());
  // A damaged save leaves the current data as they are. An empty one resets them.
  if (!stored.IsEmpty()) return;
  record_ = {};
  loaded_ = false;
}

void PlayerRecord::SetActiveQuestOrChallenge(QuestOrChallengeFlag flagToSet) {
  Change([&](UserDataVO& record) {
    ClearActiveQuestOrChallenge();
    record.*flagToSet = true;
  });
}

void PlayerRecord::ClearActiveQuestOrChallenge() {
  Change([](UserDataVO& record) { record.q_IsOn = record.rq_IsOn = record.ch_IsOn = false; });
}

}  // namespace HiddenObject
