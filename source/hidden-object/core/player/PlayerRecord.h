#pragma once

#include <functional>

#include "engine/scene/Shared.h"
#include "game-bridge/MetagameApi.h"
#include "game-bridge/UserDataVO.h"

namespace HiddenObject {

using Vantorel::RenovationGame::UserDataVO;

// The player's current data for the hidden-object levels. Each change is passed to the museum, which saves
// it. Changes that the museum itself saves are copied to this object, so neither of the two overwrites the
// changes of the other one.
//
//   PlayerRecord::Instance().Change([](UserDataVO& record) { record.RemoveAds = true; });
//   metagame::Api::CommitSave();  // if the player has earned or paid something
class PlayerRecord : public Engine::Object {
 public:
  // A member of UserDataVO that is true while a quest or challenge is being played: q_IsOn, rq_IsOn or
  // ch_IsOn.
  using QuestOrChallengeFlag = bool UserDataVO::*;

  static PlayerRecord& Instance() { return Engine::Shared<PlayerRecord>(); }
  PlayerRecord();

  // Sets the data that were loaded, or the initial ones of a new player. Before this call, the data are
  // empty.
  void Initialise(const UserDataVO& record);
  bool IsLoaded() const { return loaded_; }
  const UserDataVO& Get() const { return record_; }

  // Calls `change`, which can change the data, and then saves them if something has changed. During nested
  // calls, they are saved only once, after the outermost call.
  void Change(const std::function<void(UserDataVO&)>& change);
  // Replaces the player's data by `record`, and saves them.
  void Save(const UserDataVO& record);

  bool HasActiveQuestOrChallenge() const { return record_.q_IsOn || record_.rq_IsOn || record_.ch_IsOn; }
  void SetActiveQuestOrChallenge(QuestOrChallengeFlag flagToSet);
  void ClearActiveQuestOrChallenge();

 private:
  void CopyChangesFromSave(const Vantorel::RenovationGame::GameData& saved);

  UserDataVO record_;
  bool loaded_ = false, changing_ = false, saving_ = false;
};

}  // namespace HiddenObject
